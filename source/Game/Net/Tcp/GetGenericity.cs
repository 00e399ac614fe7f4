namespace Overdrift.Game;

/// <summary>A new one of whatever type is named.</summary>
public static class GetGenericity<T> where T : new()
{
    public static T get() => new();
}
