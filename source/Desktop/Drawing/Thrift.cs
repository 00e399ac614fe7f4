namespace Overdrift.Desktop;

/// <summary>
/// Keeps the fullest pictures from getting heavier than any machine should bear: where much is to be seen at once,
/// distant things become simpler a little earlier, and come back slowly, so that nothing flickers.
/// </summary>
sealed class Thrift
{
    /// <summary>Triangles of a whole picture, and those kept free in it for smoke, sparks and the interface.</summary>
    const int Most = 52_500, Kept = 3_700;
    /// <summary>Share of what is allowed below which more is shown again.</summary>
    const float Roomy = 0.93f;
    const float Saves = 0.05f, Returns = 0.004f;
    /// <summary>Distances as at their thriftiest: less would be missed. The player's own car must stay as fine as it is.</summary>
    const float LeastDetail = 0.8f, LeastOfScenery = 0.5f, LeastReach = 260;

    /// <summary>0 = nothing, 1 = down to the least.</summary>
    float saved;

    /// <summary>A side of what cars mirror is drawn in every few pictures: room for the last ones stays free in between, or the others would flicker.</summary>
    const float Forgets = 0.01f, MostMirrored = 5_000;
    float mirrored;

    /// <summary>Finds what a view sees, within what the picture's other parts leave over.</summary>
    public void Find(SceneList list, SceneList.Search search, int mirror, int shadows)
    {
        mirrored = MathF.Max(MathF.Min(mirror, MostMirrored), mirrored * (1 - Forgets));
        int allowed = Most - Kept - shadows - (int)mirrored;
        float detail = search.Detail, reach = search.Reach;
        while (true)
        {
            search.Detail = Thrifty(detail, LeastDetail);
            search.Spared = 1 - Thrifty(detail, LeastOfScenery) / search.Detail;
            search.Reach = Thrifty(reach, LeastReach);
            list.Find(search);
            int found = list.Triangles;
            if (found < allowed * Roomy) saved = MathF.Max(0, saved - Returns);
            if (found <= allowed || saved >= 1) return;
            saved = MathF.Min(1, saved + Saves);
        }
    }

    float Thrifty(float usual, float least) => usual <= least ? usual : usual * MathF.Pow(least / usual, saved);
}
