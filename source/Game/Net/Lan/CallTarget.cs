namespace Overdrift.Game;

/// <summary>Whom a call in the local network is for. What is kept also reaches those who come later.</summary>
public enum CallTarget { Host, All, AllKept, Others, OthersKept }
