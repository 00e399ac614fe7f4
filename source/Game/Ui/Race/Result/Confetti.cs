/*
 * Simulates and draws a burst of paper pieces with no node per piece. OnShown throws a fresh set,
 * OnFrame moves it and Draw turns each piece into one quad, all through the shared array. Count is
 * read only in OnShown, so a change takes effect at the next showing.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Coloured paper that is thrown up at the sides, tumbles down over its rectangle and goes on falling for a while.</summary>
public sealed class Confetti : Widget
{
    const float Gravity = 420, MostFall = 170, Reach = 620;
    static readonly Vector4[] colors = [.. new uint[] { 0xFFC21A, 0xFF4438, 0x2BE0FF, 0x4BE39A, 0xFFFFFF, 0xA66BFF }.Select(c => Colors.Hex(c))];

    struct Piece
    {
        public Vector2 Position, Speed;
        public float Size, Turn, Spin;
        public int Color;
    }

    Piece[] pieces = [];
    Sprite? sprite;

    /// <summary>How many fly.</summary>
    public int Count { get; set; } = 110;

    public override void OnCreated()
    {
        base.OnCreated();
        sprite = Sprites.Find("confetti");
    }

    public override void OnShown()
    {
        var random = Random.Shared;
        float between(float low, float high) => low + (high - low) * random.NextSingle();
        pieces = new Piece[Count];
        for (int i = 0; i < Count; i++)
        {
            // Even pieces start up to 30 beyond the left edge and fly right, odd ones the mirror
            // image, so both sides get equal shares.
            bool left = i % 2 == 0;
            pieces[i] = new()
            {
                Position = new(left ? Rect.Low.X - between(0, 30) : Rect.High.X + between(0, 30), Rect.Low.Y + Rect.Height * between(0.25f, 0.5f)),
                Speed = new(between(60, Reach) * (left ? 1 : -1), between(260, 700)),
                Size = between(0.7f, 1.35f), Turn = between(0, MathF.Tau), Spin = between(4, 11), Color = i % colors.Length,
            };
        }
    }

    public override void OnFrame()
    {
        // Unscaled, so the paper falls on while the game's clock is stopped.
        float dt = Clock.UnscaledDelta;
        for (int i = 0; i < pieces.Length; i++)
        {
            // Piece is a struct: without ref the changes would go to a copy and be lost.
            ref var piece = ref pieces[i];
            // The fall is capped by size: 170 for a piece of size 1, about 230 for the largest at
            // 1.35.
            piece.Speed.Y = MathF.Max(piece.Speed.Y - Gravity * dt, -MostFall * piece.Size);
            piece.Speed.X *= 1 - 0.9f * dt;
            piece.Turn += piece.Spin * dt;
            piece.Position += (piece.Speed + new Vector2(MathF.Sin(piece.Turn * 0.4f) * 40, 0)) * dt;
        }
    }

    public override void Draw(DrawList list)
    {
        if (sprite == null) return;
        foreach (var piece in pieces)
        {
            // Pieces well below the rectangle are skipped here but still moved.
            if (piece.Position.Y < Rect.Low.Y - 20) continue;
            float flat = MathF.Cos(piece.Turn);
            // The cosine squeezes the height, which looks like tumbling; 0.12 keeps a piece from
            // vanishing edge on. A negative cosine shows the back, darkened to 0.72.
            var half = sprite.Size * piece.Size / 2 * new Vector2(1, MathF.Max(MathF.Abs(flat), 0.12f));
            var color = colors[piece.Color] * new Vector4(new Vector3(flat < 0 ? 0.72f : 1), 1);
            list.Quad(piece.Position - half, piece.Position + half, sprite.Uv, color, sprite.Page, UiInk.Sprite);
        }
    }
}
