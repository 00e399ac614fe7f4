namespace Overdrift.Game;

/// <summary>Writes bits that a model has expected in less than a bit each. The models are chances of a 0, out of 2048.</summary>
sealed class RangeWriter
{
    const int ModelBits = 11, Learning = 5;
    const uint Smallest = 1 << 24;
    public const ushort Even = 1 << ModelBits - 1;

    readonly MemoryStream output;
    ulong low;
    uint range = uint.MaxValue;
    /// <summary>A later number may still add one to bytes that were worked out before. So the last byte is held back, and with it all bytes of 255 behind it, which one more would turn to 0.</summary>
    byte held;
    long waiting = 1;

    public RangeWriter(MemoryStream output) => this.output = output;

    public static ushort[] Models(int count)
    {
        var models = new ushort[count];
        Array.Fill(models, Even);
        return models;
    }

    public void Bit(ref ushort model, int bit)
    {
        uint bound = (range >> ModelBits) * model;
        if (bit == 0)
        {
            range = bound;
            model += (ushort)((1 << ModelBits) - model >> Learning);
        }
        else
        {
            low += bound;
            range -= bound;
            model -= (ushort)(model >> Learning);
        }
        Widen();
    }

    /// <summary>Nobody knows what they will be: a whole bit each, the highest first.</summary>
    public void Plain(uint value, int count)
    {
        while (--count >= 0)
        {
            range >>= 1;
            if ((value >> count & 1) != 0) low += range;
            Widen();
        }
    }

    /// <summary>Each bit's model depends on those before it.</summary>
    public void Tree(Span<ushort> models, int count, int value)
    {
        for (int node = 1; --count >= 0;)
        {
            int bit = value >> count & 1;
            Bit(ref models[node], bit);
            node = node << 1 | bit;
        }
    }

    /// <summary>The same with the lowest bit first.</summary>
    public void TreeFromLow(Span<ushort> models, int count, int value)
    {
        for (int node = 1; --count >= 0; value >>= 1)
        {
            Bit(ref models[node], value & 1);
            node = node << 1 | value & 1;
        }
    }

    void Widen()
    {
        while (range < Smallest)
        {
            range <<= 8;
            Shift();
        }
    }

    void Shift()
    {
        if (low < 0xFF000000 || low > uint.MaxValue)
        {
            byte carry = (byte)(low >> 32);
            for (byte next = held; waiting > 0; waiting--, next = 0xFF) output.WriteByte((byte)(next + carry));
            held = (byte)(low >> 24);
        }
        waiting++;
        low = (low & 0x00FFFFFF) << 8;
    }

    public void Finish()
    {
        const int bytes = 5;
        for (int i = 0; i < bytes; i++) Shift();
    }
}
