/*
 * Turns bytes into an LZMA stream with a greedy search. Each Step compares the best match nearby
 * with a repeat of the last distance, then writes a repeat, a match or a literal through the range
 * writer. Those three also move at and state, which choose the models for the next step. The
 * reader follows the same changes, so their order and the state numbers are part of the format. An
 * instance packs one array, once.
 */
namespace Overdrift.Game;

/// <summary>
/// Packs samples as LZMA. It looks back over a few samples only, for which sound has little use anyway, and so costs its
/// reader next to no memory.
/// </summary>
sealed class LzmaWriter
{
    /// <summary>
    /// AudioCompress writes these into the head: (2 * 5 + 2) * 9 + 3 = 111, then the dictionary
    /// size. Head and models must change together.
    /// </summary>
    public const int LiteralContext = 3, LiteralPosition = 2, Position = 2, Dictionary = 23;

    /// <summary>
    /// Longest follows from the length code: 2 + 8 + 8 + 255 = 273.
    /// </summary>
    const int Shortest = 2, Longest = 273, States = 12, PositionStates = 1 << Position;
    const int LengthGroups = 4, SlotBits = 6, AlignBits = 4, FirstPlainSlot = 14, FirstFarSlot = 4;
    /// <summary>From here on the last step was a match.</summary>
    const int AfterMatch = 7;

    readonly byte[] data;
    readonly RangeWriter range;
    readonly ushort[] isMatch = RangeWriter.Models(States * PositionStates), isRep = RangeWriter.Models(States), isRep0 = RangeWriter.Models(States), isLong = RangeWriter.Models(States * PositionStates);
    /// <summary>
    /// The sum is taken before the shift: 0x300 &lt;&lt; 5, one set of 0x300 models for each of 32
    /// contexts.
    /// </summary>
    readonly ushort[] literals = RangeWriter.Models(0x300 << LiteralContext + LiteralPosition);
    readonly ushort[] slots = RangeWriter.Models(LengthGroups << SlotBits), near = RangeWriter.Models(128), align = RangeWriter.Models(1 << AlignBits);
    readonly Lengths matches = new(), reps = new();
    int at, state;
    /// <summary>How far back the last match lay, less one.</summary>
    int rep0;

    LzmaWriter(byte[] data, MemoryStream output) => (this.data, range) = (data, new(output));

    /// <summary>The packed data with its end marker, without any head.</summary>
    public static void Write(byte[] data, MemoryStream output) => new LzmaWriter(data, output).Write();

    int PositionState => at & PositionStates - 1;

    void Write()
    {
        while (at < data.Length) Step();
        // The end mark must come after all data and before Finish. It moves at past the end, so no
        // step may follow.
        Match(-1, Shortest);
        range.Finish();
    }

    void Step()
    {
        var (distance, length) = Best();
        // Until at is greater than rep0 there is no byte that far back to compare with.
        int again = at > rep0 ? SameFor(rep0) : 0;
        // A repeat writes no distance, so it may be one byte shorter: 4 against 5 repeats, 4
        // against 6 becomes a match. A new match of only 2 bytes is not taken.
        if (again >= Shortest && again + 1 >= length) Repeat(again);
        else if (length >= Shortest + 1) Match(distance, length);
        else if (again == 1) Repeat(1);
        else Literal();
    }

    (int Distance, int Length) Best()
    {
        var best = (Distance: 0, Length: 0);
        // Distances are one less than the step back, so 0 is the byte just before. Only a longer
        // match replaces the best, which leaves the nearest among equals.
        for (int distance = 0; distance < Math.Min(Dictionary, at); distance++)
            if (SameFor(distance) is var length && length > best.Length) best = (distance, length);
        return best;
    }

    int SameFor(int distance)
    {
        // The match may run into the bytes it is producing: in a run of equal bytes, distance 0
        // fits to the end or to Longest.
        int length = 0, most = Math.Min(Longest, data.Length - at);
        while (length < most && data[at + length] == data[at + length - distance - 1]) length++;
        return length;
    }

    void Literal()
    {
        range.Bit(ref isMatch[state * PositionStates + PositionState], 0);
        int before = at == 0 ? 0 : data[at - 1];
        // The context joins the low two bits of the position with the top three of the byte
        // before. Position 5 after 0xA0 gives 1 * 8 + 5 = 13, so the models start at 13 * 0x300.
        var models = literals.AsSpan(0x300 * (((at & (1 << LiteralPosition) - 1) << LiteralContext) + (before >> 8 - LiteralContext)));
        int letter = data[at] | 0x100, node = 1;
        // After a match the byte that would have gone on with it says what to expect, until the first difference.
        int expected = state >= AfterMatch ? data[at - rep0 - 1] : -1;
        for (int i = 7; i >= 0; i--)
        {
            int bit = letter >> i & 1, offset = 0;
            if (expected >= 0)
            {
                int wanted = expected >> i & 1;
                // The sum comes first again: 256 when a 0 is expected, 512 for a 1. Offset 0 is
                // for bits without an expectation.
                offset = 1 + wanted << 8;
                if (wanted != bit) expected = -1;
            }
            range.Bit(ref models[offset + node], bit);
            node = node << 1 | bit;
        }
        // Literals lead back below AfterMatch at once and to 0 in a few steps, as in 7, 4, 1, 0.
        state = state < 4 ? 0 : state < 10 ? state - 3 : state - 6;
        at++;
    }

    void Repeat(int length)
    {
        range.Bit(ref isMatch[state * PositionStates + PositionState], 1);
        range.Bit(ref isRep[state], 1);
        range.Bit(ref isRep0[state], 0);
        range.Bit(ref isLong[state * PositionStates + PositionState], length == 1 ? 0 : 1);
        if (length > 1) reps.Write(range, length - Shortest, PositionState);
        state = (state < AfterMatch, length) switch { (true, 1) => 9, (true, _) => 8, _ => 11 };
        at += length;
    }

    /// <summary>A distance of −1 marks the end.</summary>
    void Match(int distance, int length)
    {
        range.Bit(ref isMatch[state * PositionStates + PositionState], 1);
        range.Bit(ref isRep[state], 0);
        state = state < AfterMatch ? 7 : 10;
        matches.Write(range, length - Shortest, PositionState);

        // As unsigned, −1 becomes the largest distance, which gives slot 63.
        uint far = (uint)distance;
        int high = far < FirstFarSlot ? 0 : System.Numerics.BitOperations.Log2(far);
        // The slot holds the highest bit's place and the bit below it. Distance 22 is 10110 in
        // binary: high is 4, the next bit 0, the slot 8. The rest is then 3 bits, start 16 and
        // beyond 6.
        int slot = far < FirstFarSlot ? distance : high << 1 | (int)(far >> high - 1 & 1);
        range.Tree(slots.AsSpan(Math.Min(length - Shortest, LengthGroups - 1) << SlotBits), SlotBits, slot);
        if (slot >= FirstFarSlot)
        {
            int rest = (slot >> 1) - 1;
            uint start = (uint)(2 | slot & 1) << rest, beyond = far - start;
            if (slot < FirstPlainSlot) range.TreeFromLow(near.AsSpan((int)start - slot), rest, (int)beyond);
            else
            {
                // Best finds no distance above 22, so only the end mark comes this way.
                range.Plain(beyond >> AlignBits, rest - AlignBits);
                range.TreeFromLow(align, AlignBits, (int)beyond & (1 << AlignBits) - 1);
            }
        }
        (rep0, at) = (distance, at + length);
    }

    /// <summary>Lengths, the short ones by their place in the data.</summary>
    sealed class Lengths
    {
        const int Few = 8;

        readonly ushort[] choices = RangeWriter.Models(2), low = RangeWriter.Models(Few * PositionStates), middle = RangeWriter.Models(Few * PositionStates), high = RangeWriter.Models(256);

        public void Write(RangeWriter range, int length, int place)
        {
            // Lengths arrive less Shortest: 0 to 7 go low, 8 to 15 middle, 16 to 271 high. A match
            // of 10 bytes arrives as 8 and is written as 0 in middle.
            range.Bit(ref choices[0], length < Few ? 0 : 1);
            if (length >= Few) range.Bit(ref choices[1], length < 2 * Few ? 0 : 1);
            if (length < Few) range.Tree(low.AsSpan(place * Few), 3, length);
            else if (length < 2 * Few) range.Tree(middle.AsSpan(place * Few), 3, length - Few);
            else range.Tree(high, 8, length - 2 * Few);
        }
    }
}
