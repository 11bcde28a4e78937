/*
 * Names how a run stands, with Open as the zero default.
 */
namespace Korvane.Game.Run;

public enum RunOutcome { Open, Won, Lost }
