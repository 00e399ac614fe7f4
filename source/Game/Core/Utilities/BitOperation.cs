/*
 * Wraps C#'s bit operators as static methods, one family for each operand width. The uint and
 * ulong families answer in their own type, whereas C# widens byte and ushort to int before it
 * works, so those two families answer with an int. Nothing here keeps state, and no method calls
 * another.
 */
namespace Overdrift.Game;

/// <summary>Operations on bits for each width; shorter ones answer with whole numbers, not cut to their width.</summary>
public static class BitOperation
{
    public static uint int32_or(uint a, uint b) => a | b;
    public static uint int32_and(uint a, uint b) => a & b;
    public static uint int32_xor(uint a, uint b) => a ^ b;
    public static uint int32_not(uint a) => ~a;
    /// <summary>
    /// C# uses only the low five bits of the count here: a shift by 32 is one by 0 and leaves a as
    /// it was.
    /// </summary>
    public static uint int32_lshift(uint a, int bit) => a << bit;
    public static uint int32_rshift(uint a, int bit) => a >> bit;

    public static int byte_or(byte a, byte b) => a | b;
    public static int byte_and(byte a, byte b) => a & b;
    public static int byte_xor(byte a, byte b) => a ^ b;
    /// <summary>
    /// The widened upper bits are turned too: 5 gives -6, not 250, so a caller who wants a byte has
    /// to cast.
    /// </summary>
    public static int byte_not(byte a) => ~a;
    public static int byte_lshift(byte a, int bit) => a << bit;
    public static int byte_rshift(byte a, int bit) => a >> bit;

    public static int ushort_or(ushort a, ushort b) => a | b;
    public static int ushort_and(ushort a, ushort b) => a & b;
    public static int ushort_xor(ushort a, ushort b) => a ^ b;
    public static int ushort_not(ushort a) => ~a;
    public static int ushort_lshift(ushort a, int bit) => a << bit;
    public static int ushort_rshift(ushort a, int bit) => a >> bit;

    public static ulong ulong_or(ulong a, ulong b) => a | b;
    public static ulong ulong_and(ulong a, ulong b) => a & b;
    public static ulong ulong_xor(ulong a, ulong b) => a ^ b;
    public static ulong ulong_not(ulong a) => ~a;
    /// <summary>
    /// For 64 bits the low six bits of the count are used, so 64 is the first one that shifts by 0
    /// again.
    /// </summary>
    public static ulong ulong_lshift(ulong a, int bit) => a << bit;
    public static ulong ulong_rshift(ulong a, int bit) => a >> bit;
}
