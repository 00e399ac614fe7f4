namespace Overdrift.Engine;

/// <summary>Walls and a roof all round: whatever sounds between them comes back many times, a little duller each time.</summary>
sealed class Echo
{
    /// <summary>Samples from wall to wall; no two are multiples of each other, or it would ring like a pipe.</summary>
    static readonly int[] ways = [1423, 1637, 1811, 1979];
    /// <summary>Samples by which the right ear hears all later.</summary>
    const int Apart = 31;
    const float ComesBack = 0.8f, StaysBright = 0.62f, Loudness = 0.22f;
    /// <summary>Below this nobody hears it die away.</summary>
    const float Silence = 1;

    sealed class Way(int length)
    {
        readonly float[] samples = new float[length];
        int at;
        float dull;

        public float Next(float sample)
        {
            float back = samples[at];
            dull += (back - dull) * StaysBright;
            samples[at] = sample + dull * ComesBack;
            at = (at + 1) % samples.Length;
            return back;
        }
    }

    readonly Way[] left = Array.ConvertAll(ways, way => new Way(way)), right = Array.ConvertAll(ways, way => new Way(way + Apart));
    float share;

    /// <summary>Something of it is still to be heard.</summary>
    public bool Rings { get; private set; }

    /// <summary>Adds what comes back of a sound, both left and right taking turns.</summary>
    public void Add(Span<float> stereo, ReadOnlySpan<float> sound, float wanted)
    {
        float step = (wanted - share) / (stereo.Length / 2), loudest = 0;
        for (int i = 0; i < stereo.Length; i += 2)
        {
            share += step;
            // The walls take in what the place is; what they already hold goes on ringing.
            float thrown = (sound[i] + sound[i + 1]) / 2 * share * Loudness, toLeft = 0, toRight = 0;
            foreach (var way in left) toLeft += way.Next(thrown);
            foreach (var way in right) toRight += way.Next(thrown);
            stereo[i] += toLeft;
            stereo[i + 1] += toRight;
            loudest = MathF.Max(loudest, MathF.Abs(toLeft));
        }
        Rings = wanted > 0 || loudest > Silence;
    }
}
