/*
 * Gathers the meshes and track scenery that pass a search's layer, distance and frustum tests, and
 * turns them into batches that each draw one run of a mesh for one or more instances. Find starts
 * over: views at nodes go into found and wanted, are sorted by a packed key and written out as
 * batches, then scenery appends its props and ground. Batches refer to the instances array by
 * index, so Upload belongs after Find and before drawing. Draw takes the batches of one stage and
 * lets the caller choose or refuse a shader. The arrays stay between searches and only grow.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Overdrift.Desktop;

/// <summary>What is drawn in which order.</summary>
enum DrawOrder { Gloss, World, Ground, Leaves, Water, Floor, Mirror, SeeThrough, Faded }

/// <summary>Finds what a view sees and puts alike things together, so that one call draws them all.</summary>
sealed class SceneList
{
    /// <summary>
    /// FirstInstance and Count are a range in instances, so the members of a batch must lie side by
    /// side there. Nearest only orders the props of one scenery; views and ground leave it at 0.
    /// </summary>
    readonly record struct Batch(DrawOrder Order, Surface Surface, GlMesh Mesh, int FirstIndex, int IndexCount, int FirstInstance, int Count, float Nearest = 0);
    /// <summary>
    /// Instance is an index into found, not into instances: a view whose mesh has three runs is
    /// found once and wanted three times.
    /// </summary>
    record struct Wanted(GlMesh Mesh, MeshRun Run, int Instance, DrawOrder Order);

    Instance[] found = new Instance[1024], instances = new Instance[4096];
    /// <summary>
    /// Must stay as long as order, because the two are sorted together as values and keys.
    /// </summary>
    Wanted[] wanted = new Wanted[1024];
    ulong[] order = new ulong[1024];
    int foundCount, wantedCount, instanceCount;
    readonly List<Batch> batches = new(256);
    /// <summary>The land lies below the road, so it is drawn later however near it is.</summary>
    const float UnderRoad = 1e9f;
    /// <summary>Metres from the middle of a tunnel's piece: the sun does not reach there, also where nothing casts shadows.</summary>
    const float InTunnel = 12;

    float[] distances = new float[256];
    (float Distance, int Chunk, bool IsFar)[] ground = new (float, int, bool)[256];

    /// <summary>Where the polished floor lies that was found last.</summary>
    public float FloorHeight { get; private set; }

    /// <summary>What a view looks for.</summary>
    public struct Search
    {
        public Frustum Frustum;
        /// <summary>
        /// Distances are measured from here, independently of the frustum: the floor's mirror
        /// searches with a mirrored frustum but the real eye.
        /// </summary>
        public Vector3 Eye;
        /// <summary>
        /// One bit for each layer: things on layer 3 are found if the bit of value 8 is set.
        /// </summary>
        public int Layers;
        /// <summary>
        /// Indexed by layer and asked only for views at nodes. Null, or a distance of 0, sets no
        /// limit.
        /// </summary>
        public float[]? LayerDistances;
        /// <summary>Stretches the distances of close versions; below that, <see cref="AtLeast"/> holds.</summary>
        public float Detail;
        /// <summary>Share of <see cref="Detail"/> that scenery goes without.</summary>
        public float Spared;
        /// <summary>
        /// Limits props alone; for views at nodes LayerDistances and their own From and To decide.
        /// </summary>
        public float Reach;
        /// <summary>The same for the ground; 0 = as far as the view.</summary>
        public float GroundReach;
        /// <summary>Takes versions of models as if nothing were closer than this.</summary>
        public float AtLeast;
        public bool CastersOnly;
    }

    public void Find(in Search search)
    {
        batches.Clear();
        // Resetting the counts is enough: what older searches left in the arrays lies beyond them
        // and is not read.
        foundCount = wantedCount = instanceCount = 0;
        // Goes before the scenery, because its sorting joins neighbours at the end of batches, and
        // those must still be views.
        FindViews(search);
        for (int i = 0; i < Scenery.All.Count; i++)
            if (Scenery.All[i] is { Running: true, File: not null } scenery && (search.Layers & 1 << scenery.Node.Layer) != 0) FindScenery(SceneryCopy.Of(scenery), search);
    }

    // ---- Meshes at nodes

    void FindViews(in Search search)
    {
        var all = MeshView.All;
        for (int i = 0; i < all.Count; i++)
        {
            var view = all[i];
            if (view.Mesh == null || (search.Layers & 1 << view.Node.Layer) == 0 || !view.Running || view.Opacity <= 0) continue;
            // A caster must be fully opaque, but its Presence is not asked, so a view that is
            // losing presence keeps its whole shadow. For a picture it is the other way round:
            // shadow-only views and those without presence drop out.
            if (search.CastersOnly ? !view.CastsShadow || view.Opacity < 1 : view.IsOnlyShadow || view.Presence <= 0) continue;
            AddView(view, search);
        }
        Sort();
    }

    void AddView(MeshView view, in Search search)
    {
        var pose = view.Node.Matrix;
        float distance = Vector3.Distance(search.Eye, pose.Translation);
        if (search.LayerDistances?[view.Node.Layer] is > 0 and var farthest && distance > farthest) return;
        // At distance 60 with a Detail of 1.5 and a view's own of 1, the view is judged as if it
        // were 40 away.
        float seemingly = Math.Max(distance / (search.Detail * view.Detail), search.AtLeast);
        // From is included and To is not, so versions whose ranges meet at one distance are not
        // both drawn there.
        if (seemingly < view.From || seemingly >= view.To) return;

        var mesh = GlMesh.Of(view.Mesh!);
        if (!search.Frustum.Sees(pose, view.Mesh!.Min, view.Mesh.Max)) return;

        if (foundCount == found.Length) Array.Resize(ref found, foundCount * 2);
        float opacity = search.CastersOnly ? view.Opacity : view.Opacity * view.Presence;
        bool isInSun = !view.IsUnderRoof && !Roof.IsTunnelNear(pose.Translation, InTunnel);
        // The fourth parts of the two colours carry other things: opacity in the tint, and 1 or 0
        // for sunlight in the accent.
        found[foundCount] = Instance.At(pose, view.Tint with { W = opacity }, view.Accent with { W = isInSun ? 1 : 0 });
        bool faded = opacity < 1;
        // Want notes foundCount as the index of this instance, so the count may only go up after
        // the loop.
        foreach (var run in mesh.Runs) Want(mesh, run, faded, distance, search.CastersOnly);
        foundCount++;
        // Looks at the mesh's first run only. With several floors in view the last one found wins,
        // and a search without any keeps the old height, so ask Has for a floor before using it.
        if (mesh.Runs is [{ Surface: Surface.Floor }, ..]) FloorHeight = Vector3.Transform(mesh.Middle, pose).Y;
    }

    void Want(GlMesh mesh, MeshRun run, bool faded, float distance, bool castersOnly)
    {
        // Fading comes before the surface: a fading car's paint and panes all land in the Faded
        // stage, where the caller's choice of shader parts them again.
        var stage = run.Surface switch
        {
            _ when faded => DrawOrder.Faded,
            Surface.Glass or Surface.Unlit or Surface.Glow => DrawOrder.SeeThrough,
            Surface.Gloss => DrawOrder.Gloss,
            Surface.Leaves => DrawOrder.Leaves,
            Surface.Water => DrawOrder.Water,
            Surface.Floor => DrawOrder.Floor,
            Surface.Mirror => DrawOrder.Mirror,
            _ => DrawOrder.World,
        };
        // The pattern takes in all three stages, and they are left out only when casters are
        // sought.
        if (castersOnly && stage is DrawOrder.SeeThrough or DrawOrder.Faded or DrawOrder.Water) return;
        if (wantedCount == wanted.Length)
        {
            Array.Resize(ref wanted, wantedCount * 2);
            Array.Resize(ref order, wantedCount * 2);
        }
        // See-through things from far to near, the others beside their like.
        uint place = stage >= DrawOrder.SeeThrough ? ~BitConverter.SingleToUInt32Bits(distance) : (uint)mesh.Number;
        // Four bits of stage, 32 of place and 28 of first index. Floats of zero or more sort like
        // their bits, so the complement puts far first: 8 is 41000000 in hex and becomes BEFFFFFF,
        // which comes before the BFFFFFFF of 2.
        order[wantedCount] = (ulong)stage << 60 | (ulong)place << 28 | (uint)(run.FirstIndex & 0xFFFFFFF);
        wanted[wantedCount++] = new(mesh, run, foundCount, stage);
    }

    void Sort()
    {
        // Sorts only the filled part; keys left from a larger search would otherwise mix in.
        Array.Sort(order, wanted, 0, wantedCount);
        for (int i = 0; i < wantedCount; i++)
        {
            var (mesh, run, instance, stage) = wanted[i];
            // Equal neighbours share a batch. See-through things are sorted by distance, so two
            // alike ones with another between them stay apart, which keeps far before near.
            bool joins = batches.Count > 0 && batches[^1] is var last && last.Mesh == mesh && last.FirstIndex == run.FirstIndex && last.Order == stage;
            // Copies the instance once for each run that wants it, which gives every batch an
            // unbroken range.
            int at = Add(found[instance]);
            if (joins) batches[^1] = batches[^1] with { Count = batches[^1].Count + 1 };
            else batches.Add(new(stage, run.Surface, mesh, run.FirstIndex, run.IndexCount, at, 1));
        }
    }

    int Add(in Instance instance)
    {
        if (instanceCount == instances.Length) Array.Resize(ref instances, instanceCount * 2);
        instances[instanceCount] = instance;
        return instanceCount++;
    }

    // ---- Tracks

    void FindScenery(SceneryCopy scenery, in Search search)
    {
        // Remembers where this scenery begins, so that the sort below leaves the batches before it
        // in place.
        int first = batches.Count;
        foreach (var prop in scenery.Props) FindProp(prop, search);
        // Near to far as well as whole groups can be.
        CollectionsMarshal.AsSpan(batches)[first..].Sort(static (a, b) => a.Nearest.CompareTo(b.Nearest));
        if (!search.CastersOnly) FindGround(scenery, search);
    }

    void FindProp(SceneryCopy.Prop prop, in Search search)
    {
        float detail = search.Detail * (1 - search.Spared);
        // Props made to be seen close beyond 100 may reach three times as far as the search allows
        // others.
        float reach = Math.Min(prop.Reach * detail, search.Reach * (prop.CloseTo > 100 ? 3 : 1));
        float close = prop.CloseTo * detail, nearest = prop.From * detail;
        // With AtLeast set only the simplest level is used, and it then covers the whole range
        // from nearest on.
        int levels = prop.Levels.Length, first = search.AtLeast > 0 ? levels - 1 : 0;
        for (int level = first; level < levels; level++)
        {
            // With three levels, a close of 50 and a nearest of 0, the levels cover 0 to 50, 50 to
            // 100, and 100 to reach.
            float from = level == first ? nearest : Math.Max(nearest, close * level), to = level == levels - 1 ? reach : close * (level + 1);
            int start = instanceCount, last = 0;
            for (int i = 0; i < prop.Spheres.Length; i++)
            {
                var sphere = prop.Spheres[i];
                var middle = new Vector3(sphere.X, sphere.Y, sphere.Z);
                float distance = Vector3.Distance(search.Eye, middle);
                if (distance < from || distance >= to || !search.Frustum.Sees(middle, sphere.W)) continue;
                if (last == distances.Length) Array.Resize(ref distances, last * 2);
                // To the near edge of the sphere, so it is negative when the eye is inside. The
                // slot matches the instance added next, counted from start.
                distances[last++] = distance - sphere.W;
                Add(prop.Instances[i]);
            }
            if (last == 0) continue;
            // Moves the instances along with their distances. Casters skip this, so their Nearest
            // is that of the first one found.
            if (!search.CastersOnly) distances.AsSpan(0, last).Sort(instances.AsSpan(start, last));
            foreach (var run in prop.Levels[level].Runs)
                batches.Add(new(prop.Sways ? DrawOrder.Leaves : DrawOrder.World, prop.Sways ? Surface.Leaves : Surface.World, prop.Levels[level], run.FirstIndex, run.IndexCount, start, last, distances[0]));
        }
    }

    /// <summary>Metres from which on the ground is drawn with fewer triangles.</summary>
    const float FarGround = 150;

    /// <summary>Near to far, so that what is hidden costs no pixels.</summary>
    void FindGround(SceneryCopy scenery, in Search search)
    {
        // Compared as a square below: with a detail of 1 and nothing spared, 150 becomes 22500.
        float far = FarGround * search.Detail * (1 - search.Spared);
        if (ground.Length < scenery.Chunks.Count) ground = new (float, int, bool)[scenery.Chunks.Count];
        int seen = 0;
        for (int i = 0; i < scenery.Chunks.Count; i++)
        {
            var (_, _, min, max, isRoad) = scenery.Chunks[i];
            if (!search.Frustum.Sees(min, max)) continue;
            // The square of the way to the nearest point of the box; 0 when the eye is within it.
            float distance = Vector3.DistanceSquared(Vector3.Clamp(search.Eye, min, max), search.Eye);
            // UnderRoad goes only into the sorting value; reach and the choice of the far mesh use
            // the true distance.
            if (search.GroundReach == 0 || distance < search.GroundReach * search.GroundReach) ground[seen++] = (isRoad ? distance : distance + UnderRoad, i, distance > far * far);
        }
        // One instance serves every chunk of this ground, so all its batches have a count of 1.
        int pose = Add(scenery.Ground);
        ground.AsSpan(0, seen).Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        for (int i = 0; i < seen; i++)
        {
            var chunk = scenery.Chunks[ground[i].Chunk];
            var mesh = ground[i].IsFar ? chunk.Far : chunk.Mesh;
            // A plain World surface is renamed to Road or Land, which lets the caller pick
            // different shaders for them; other surfaces keep their own.
            foreach (var run in mesh.Runs)
                batches.Add(new(run.Surface == Surface.Water ? DrawOrder.Water : DrawOrder.Ground, run.Surface != Surface.World ? run.Surface : chunk.IsRoad ? Surface.Road : Surface.Land, mesh, run.FirstIndex, run.IndexCount, pose, 1));
        }
    }

    // ---- Drawing

    /// <summary>Of everything found.</summary>
    public int Triangles
    {
        get
        {
            int sum = 0;
            // A batch of 36 indices and 10 instances counts as 120 triangles.
            for (int i = 0; i < batches.Count; i++) sum += batches[i].IndexCount / 3 * batches[i].Count;
            return sum;
        }
    }

    /// <summary>
    /// The upload is static and not tied to one list, so a list uploads its own instances just
    /// before it is drawn.
    /// </summary>
    public void Upload() => GlMesh.UploadInstances(instances.AsSpan(0, instanceCount));

    public bool Has(DrawOrder stage)
    {
        for (int i = 0; i < batches.Count; i++)
            if (batches[i].Order == stage) return true;
        return false;
    }

    /// <summary>Everything of a stage, with the shader that its surface wants, if any.</summary>
    public void Draw(DrawOrder stage, Func<Surface, Shader?> choose)
    {
        for (int i = 0; i < batches.Count; i++)
        {
            var batch = batches[i];
            // A null shader skips the batch. That is how one stage can be drawn in two goes, first
            // the bodies and then the panes.
            if (batch.Order != stage || choose(batch.Surface) is not { } shader) continue;
            shader.Use();
            batch.Mesh.Draw(batch.FirstIndex, batch.IndexCount, batch.FirstInstance, batch.Count);
        }
    }

    /// <summary>Everything found, whatever its surface.</summary>
    public void DrawAll(Shader shader)
    {
        // Goes through the batches as they stand: views in order of stage, then each scenery's
        // props and ground.
        shader.Use();
        for (int i = 0; i < batches.Count; i++)
        {
            var batch = batches[i];
            batch.Mesh.Draw(batch.FirstIndex, batch.IndexCount, batch.FirstInstance, batch.Count);
        }
    }
}
