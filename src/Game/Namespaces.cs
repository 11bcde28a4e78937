// Lets the global usings name every subsystem, also one without a class yet.
namespace Korvane.Game.Core { }
namespace Korvane.Game.Combat { }
namespace Korvane.Game.Run { }
namespace Korvane.Game.Skills { }
namespace Korvane.Game.Meta { }
namespace Korvane.Game.Loot { }
namespace Korvane.Game.Modes { }
namespace Korvane.Game.Publisher { }
namespace Korvane.Game.Shop { }
namespace Korvane.Game.Ui { }
namespace Korvane.Game.Heroes { }
namespace Korvane.Game.Data { }
namespace Korvane.Game.Scenes { }
