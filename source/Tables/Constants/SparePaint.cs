namespace Overdrift.Tables;

/// <summary>A paint that no player can buy: with it, rivals in the same car are told apart. Colours are 0xRRGGBB.</summary>
public sealed record SparePaint(uint Tint, uint Accent)
{
    /// <summary>None looks like another from far behind.</summary>
    public static IReadOnlyList<SparePaint> All { get; } =
    [
        new(0xE02A24, 0xF4F1E8), new(0xFFC414, 0x22222A), new(0x1B5BE8, 0xF4F1E8), new(0xF4F3EE, 0xE02A24), new(0x1D2029, 0xFFC414),
        new(0x1F9E45, 0xF4F1E8), new(0xF47A16, 0x22222A), new(0x7A3BE0, 0xF4F1E8), new(0xF58FBE, 0x22222A),
    ];

    /// <summary>A model in this paint: "EMBRA" becomes "EMBRA(spare3)".</summary>
    public static string NameOf(string model, int paint) => $"{model}(spare{paint})";

    /// <summary>Of two tints, by what the eye makes of red, green and blue: black and white are 1 apart.</summary>
    public static float Distance(uint one, uint other)
    {
        const float red = 0.3f, green = 0.59f, blue = 0.11f, evenShare = 0.5f;
        float Part(int shift, float weight)
        {
            float difference = ((int)(one >> shift & 255) - (int)(other >> shift & 255)) / 255f;
            return difference * difference * (weight * (1 - evenShare) + evenShare / 3);
        }
        return MathF.Sqrt(Part(16, red) + Part(8, green) + Part(0, blue));
    }
}
