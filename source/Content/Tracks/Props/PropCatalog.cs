namespace Overdrift.Content;

/// <summary>
/// A thing that stands beside the road in many copies. Its foot is at the origin, its front looks towards −z,
/// where the road is.
/// </summary>
/// <param name="Radius">Metres of ground that it needs.</param>
/// <param name="Far">A simpler shape for the distance, shown from <paramref name="FarFrom"/> metres on.</param>
/// <param name="Range">Metres from which on it is too small to matter; 0 = always shown.</param>
/// <param name="Close">A finer shape for what one drives past, shown up to <see cref="CloseTo"/> metres.</param>
sealed record Prop(string Name, float Radius, Action<ShapeBuilder> Near, Action<ShapeBuilder>? Far = null, float FarFrom = 58, float Range = 0, bool Sways = false, Action<ShapeBuilder>? Close = null)
{
    public const float CloseTo = 32;

    /// <summary>No two stand or look quite alike.</summary>
    public bool Grows { get; init; }

    /// <summary>Leans as the ground does.</summary>
    public bool Lies { get; init; }

    /// <summary>Where the near shape's mesh lies.</summary>
    public string Path => $"Prop/{Name}";
    public string FarPath => $"Prop/{Name}Far";
    public string ClosePath => $"Prop/{Name}Close";

    public static Mesh Build(Action<ShapeBuilder> shape)
    {
        var mesh = new ShapeBuilder();
        shape(mesh);
        return mesh.Build();
    }
}

/// <summary>Every prop a track's recipe may name.</summary>
static class PropCatalog
{
    static readonly Dictionary<string, Prop> props = new[] { Plants.All.Select(plant => plant with { Grows = true }), Buildings.All, Roadside.All, Gardens.All, Landmarks.All }
        .SelectMany(p => p).ToDictionary(p => p.Name);

    public static IEnumerable<Prop> All => props.Values;

    public static Prop Find(Recipe recipe, string attribute) => Named(recipe, recipe.Text(attribute));

    public static Prop Named(Recipe recipe, string name) =>
        props.GetValueOrDefault(name) ?? throw recipe.Wrong($"there is no prop \"{name}\"; there are {string.Join(", ", props.Keys.Order())}");
}
