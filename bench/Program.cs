using Korvane.Bench;

if (args is ["balance", ..]) Balance.Run(args[1..]);
else if (args is ["career", ..]) Career.Run(args[1..]);
else if (args is ["wander", ..]) Wander.Run(args[1..]);
else if (args is ["start", ..]) StartUp.Run(args[1..]);
else if (args is ["listen", ..]) Listen.Run(args[1..]);
else if (args is ["tour", ..]) Tour.Run(args[1..]);
else if (args is ["day", ..]) Day.Run(args[1..]);
else if (args is ["dungeons", ..]) Dungeons.Run(args[1..]);
else if (args is ["heroes", ..]) HeroBattles.Run(args[1..]);
else FrameCost.Run(args is ["frame", ..] ? args[1..] : args);
