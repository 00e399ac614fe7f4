/*
 * Tests a node, or a component through its node, so that after true the compiler knows it is
 * non-null.
 */
using System.Diagnostics.CodeAnalysis;

namespace Overdrift.Engine;

public static class NodeState
{
    /// <summary>Neither null nor destroyed.</summary>
    public static bool IsAlive([NotNullWhen(true)] this Node? node) => node is { Alive: true };
    public static bool IsAlive([NotNullWhen(true)] this Component? component) => component is { Node.Alive: true };
}
