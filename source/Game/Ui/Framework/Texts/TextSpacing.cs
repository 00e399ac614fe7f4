namespace Overdrift.Game;

/// <summary>Spreads the letters apart, as in a row of digit boxes. It counts through the whole text, across its lines.</summary>
public sealed class TextSpacing : TextEffect
{
    public float _textSpacing { get; set => set(ref field, value); } = 22;

    public override void ModifyMesh(TextMesh mesh)
    {
        if (!Enabled) return;
        var corners = mesh.Vertices;
        // An effect before this one may have cut the letters into triangles.
        int perLetter = corners.Count == mesh.Triangles.Count ? 6 : 4;
        for (int i = perLetter; i < corners.Count; i++)
        {
            var corner = corners[i];
            corner.Position.X += i / perLetter * _textSpacing;
            corners[i] = corner;
        }
    }
}
