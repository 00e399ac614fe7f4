/*
 * Builds what stands at the road's edge for one piece, from station i to next, as ribbons in the
 * mesh it is given. Slice calls Wall for each side that is not in a tunnel; Wall picks the kind,
 * leaves rails on land and snow to methods of their own, and draws the rest from a WallLook. On a
 * bridge the piece is closed by Deck and Underside, on land by a slope down to the country.
 * BuildLooks has to set isFar before the ribbons are built, since it decides here how much detail
 * is left out.
 */
using System.Numerics;

namespace Overdrift.Content;

/// <summary>The walls as they are seen, each track's own.</summary>
sealed partial class RoadMesh
{
    /// <summary>Stations that a line of light keeps its colour for.</summary>
    const int LightEvery = 16, PostEvery = 2;
    const float RailFrom = 0.44f, RailTo = 0.86f, PostHalf = 0.07f;

    /// <param name="Width">Metres across its top.</param>
    readonly record struct WallLook(WorldTexture Picture, float Width, Paint Top, float Tile = 6);

    /// <summary>
    /// Neon has no top here because Wall paints its own, and a rail on a bridge falls to the last
    /// case and looks like a plain barrier.
    /// </summary>
    WallLook LookOf(WallKind kind, Paint green) => kind switch
    {
        WallKind.Stone => new(WorldTexture.Stone, 0.5f, new(style.BarrierTop, WorldTexture.Ground)),
        WallKind.Planks => new(WorldTexture.Planks, 0.25f, new(style.BarrierTop)),
        WallKind.Hedge => new(WorldTexture.Pickets, 0.9f, green with { Color = green.Color * 0.8f }),
        WallKind.Neon => new(WorldTexture.Panels, 0.16f, default),
        WallKind.Tyres => new(WorldTexture.Tyres, 0.7f, new(0x3A3E46), 4),
        WallKind.Hay => new(WorldTexture.Hay, 0.8f, new(0xD9B45C, WorldTexture.Ground)),
        _ => new(WorldTexture.Barrier, BarrierWidth, new(style.BarrierTop)),
    };

    /// <summary>
    /// Side is -1 or 1. Widths count from the middle outwards and Across mirrors them, so one set
    /// of numbers serves both sides.
    /// </summary>
    void Wall(ShapeBuilder mesh, int i, int next, int side, bool bridge, Paint green)
    {
        float half = course.HalfWidth;
        // The outside of a tight bend is where cars arrive.
        bool bends = course[i].Bend * side < -SignBend || course[next].Bend * side < -SignBend;
        var kind = bends ? style.BendWall : style.Wall;
        // The two bend colours alternate by station. Pieces longer than one station start at an
        // even number, so they are BendOne throughout. Where both wall kinds are the same, a bend
        // keeps the plain colour.
        var color = kind == style.Wall ? style.Barrier : i % 2 == 0 ? style.BendOne : style.BendTwo;
        if (kind == WallKind.Rail && !bridge)
        {
            Rail(mesh, i, next, side, green);
            return;
        }
        if (kind == WallKind.Snow)
        {
            SnowBank(mesh, i, next, side, bridge, green);
            return;
        }

        var look = LookOf(kind, green);
        // Stations 0 to 15 take the first colour, 16 to 31 the second. Pieces are at most 8 long
        // and start at multiples of their length, so none straddles a change.
        var top = kind == WallKind.Neon ? new Paint(i / LightEvery % 2 == 0 ? style.BendOne : style.BendTwo, Glow: 0.75f) : look.Top;
        // Lines of light lean towards the road.
        float edge = kind == WallKind.Neon ? BarrierHeight - 0.16f : BarrierHeight;
        Across(mesh, i, next, side, new(half, 0, 0.55f), new(half + 0.08f, edge), new Paint(color, look.Picture), 0, 1, look.Tile);
        var back = kind == WallKind.Hedge ? top : new Paint(style.Deck);
        if (bridge)
        {
            Across(mesh, i, next, side, new(half + 0.08f, edge), new(half + look.Width, BarrierHeight), top, 0, 1, 6);
            Deck(mesh, i, next, side, look.Width, back);
            return;
        }
        if (kind == WallKind.Neon) Across(mesh, i, next, side, new(half + 0.08f, edge), new(half + look.Width, BarrierHeight), top, 0, 1, 6);
        // The back has to start where the ribbon before it ended: at the neon strip's outer edge,
        // or else right at the front's upper edge, as other walls get no top on land.
        float crest = kind == WallKind.Neon ? look.Width : 0.08f;
        if (isFar)
        {
            // One slope from the crest stands in for both back and skirt.
            Across(mesh, i, next, side, new(half + crest, BarrierHeight), new(half + SkirtWidth, -SkirtDrop), green, 0, 1.8f, 5);
            return;
        }
        // Nobody drives behind a wall: from its crest it falls off at once. Cameras look over it, so its back shows the same as its front.
        Across(mesh, i, next, side, new(half + crest, BarrierHeight), new(half + look.Width + 0.3f, -0.1f, 0.6f), kind is WallKind.Neon or WallKind.Hedge ? back : new Paint(color, look.Picture), 1, 0, look.Tile);
        // The skirt starts at height 0 below the wall and has sunk only about 0.06 where the back
        // ends at -0.1, so the back's foot is buried and no gap shows.
        Skirt(mesh, i, next, side, look.Width, 0, green);
    }

    /// <summary>The bridge's outer side and what one sees of it from below.</summary>
    void Deck(ShapeBuilder mesh, int i, int next, int side, float width, Paint paint)
    {
        float outer = course.HalfWidth + width;
        // The side hangs to -1.5, past the plates at -1.1, and so hides their edge.
        Across(mesh, i, next, side, new(outer, BarrierHeight), new(outer, -1.5f, 0.6f), paint with { Texture = style.Wall == WallKind.Planks ? WorldTexture.Planks : WorldTexture.Panels }, 1, 0, 6);
        Underside(mesh, i, next, side, outer);
    }

    /// <summary>What those see who drive below: girders along the bridge, beams across it, and a row of lamps.</summary>
    void Underside(ShapeBuilder mesh, int i, int next, int side, float outer)
    {
        const float deck = -1.1f, girder = -1.9f, beam = -1.5f, thick = 0.5f, light = 0.75f, beamHalf = 0.2f;
        var plates = new Paint(style.Deck, WorldTexture.Panels, Glow: 0.02f);
        var steel = new Paint(style.Deck * 0.7f, Glow: 0.02f);
        // The outer edge is passed as the inner one, which turns the face downwards. Each side
        // reaches the middle, where the two halves meet.
        Across(mesh, i, next, side, new(outer, deck, light), new(0, deck, light), plates, 0, 2, 6);
        if (isFar) return;
        foreach (float at in (float[])[outer * 0.96f, outer * 0.62f, outer * 0.27f])
        {
            // Outer side, bottom and inner side; the top lies against the plates and is not drawn.
            Across(mesh, i, next, side, new(at + thick / 2, deck, light), new(at + thick / 2, girder, light), steel, 0, 1, 6);
            Across(mesh, i, next, side, new(at + thick / 2, girder, light), new(at - thick / 2, girder, light), steel, 0, 1, 6);
            Across(mesh, i, next, side, new(at - thick / 2, girder, light), new(at - thick / 2, deck, light), steel, 0, 1, 6);
        }
        Across(mesh, i, next, side, new(outer * 0.46f, deck - 0.05f), new(outer * 0.43f, deck - 0.05f), new Paint(0xFFE2A0, glow: 0.6f), 0, 1, 6);
        // Beams go by station, not by piece, so their spacing stays even on long pieces. The one
        // at next belongs to the following piece.
        for (int k = i; k < next; k++)
        {
            var station = course[k];
            Vector3 along = station.Forward * beamHalf, inner = station.At(0, beam), end = station.At(side * outer, beam), up = Vector3.UnitY * (deck - beam);
            // Swapped by side, so that the corners below run the same way round on both.
            var (left, right) = side > 0 ? (inner, end) : (end, inner);
            mesh.Face(left - along, right - along, right + along, left + along, steel, light: light);
            mesh.Face(left - along + up, right - along + up, right - along, left - along, steel, light: light);
            mesh.Face(right + along + up, left + along + up, left + along, right + along, steel, light: light);
        }
    }

    /// <summary>From the wall down to the land.</summary>
    void Skirt(ShapeBuilder mesh, int i, int next, int side, float from, float height, Paint green) =>
        Across(mesh, i, next, side, new(course.HalfWidth + from, height, 0.6f), new(course.HalfWidth + SkirtWidth, -SkirtDrop), green, 0, 1.8f, 5);

    void Rail(ShapeBuilder mesh, int i, int next, int side, Paint green)
    {
        float half = course.HalfWidth;
        var steel = new Paint(style.Barrier, WorldTexture.Rail);
        Across(mesh, i, next, side, new(half, RailFrom, 0.8f), new(half + 0.03f, RailTo), steel, 0, 1, 4);
        // Its back is seen from where the road comes by again.
        Across(mesh, i, next, side, new(half + 0.05f, RailTo), new(half + 0.05f, RailFrom, 0.8f), new Paint(style.Barrier * 0.8f), 0, 1, 4);
        Skirt(mesh, i, next, side, 0.1f, 0, green);
        // Posts stand on even stations however the road is cut: from 5 the loop starts at 6, from
        // 6 at 6. This sum relies on PostEvery being 2.
        for (int k = i + i % PostEvery; k < next; k += PostEvery)
        {
            var station = course[k];
            // The post's top is at 0.49, a little above the rail's lower edge at 0.44, so no gap
            // shows between them. Along turns with the side to keep the face towards the road.
            Vector3 foot = station.At(side * (station.Half + 0.04f), -0.05f), along = station.Forward * (PostHalf * side), up = Vector3.UnitY * (RailFrom + 0.1f);
            mesh.Face(foot + along + up, foot - along + up, foot - along, foot + along, new Paint(style.Deck * 0.62f));
        }
    }

    void SnowBank(ShapeBuilder mesh, int i, int next, int side, bool bridge, Paint snow)
    {
        float half = course.HalfWidth;
        var white = new Paint(style.Barrier, WorldTexture.Ground);
        // The foot starts 0.3 inside the half width and overlaps the verge, which runs on to 0.1
        // outside it.
        Across(mesh, i, next, side, new(half - 0.3f, -0.02f, 0.62f), new(half + 0.12f, BarrierHeight * 0.72f, 0.9f), white, 0, 0.2f, 7);
        Across(mesh, i, next, side, new(half + 0.12f, BarrierHeight * 0.72f, 0.9f), new(half + 0.9f, BarrierHeight), white, 0.2f, 0.4f, 7);
        // A bank has no back of its own: the skirt falls straight from its crest, so its start
        // must match the 0.9 and BarrierHeight above.
        if (bridge) Deck(mesh, i, next, side, 0.9f, new Paint(style.Deck));
        else Skirt(mesh, i, next, side, 0.9f, BarrierHeight, snow);
    }
}
