namespace Overdrift.Tables;

/// <summary>What lies between the road's edge and the wall: it flies up behind wheels and sounds its own way.</summary>
public enum VergeKind { Grass, Sand, Snow, Stone }
