namespace Overdrift.Game;

/// <summary>The engine's scenes by number.</summary>
public enum SceneType { UNKNOWN = -1, LAUNCHER, LOGINSCENE, MAINSCENE, LOADSCENE, RACESCENE, EMPTYSCENE }

/// <summary>Where the player is.</summary>
public enum ScenceType { Null = -1, Login = 1, Main, Loading, Race, Empty, EnterMain }
