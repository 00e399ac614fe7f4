using System.Numerics;

namespace Overdrift.Gallery;

/// <summary>Stands in the way until something runs into it; then it flies.</summary>
sealed class TyreStack : Component, IEvent
{
    const float Gravity = 16, Gone = 1.2f;
    /// <summary>Waypoints ahead of the car, and metres between two stacks.</summary>
    const int Ahead = 4, Across = 5;
    const float Room = 4;

    Vector3 flight;
    float flies;

    /// <summary>A row from one side of the road to the other.</summary>
    public static void BlockRoad(CarBase car)
    {
        var place = car.getWpTrack()!.getWP4CameraByCount(Ahead);
        for (int i = 0; i < Across; i++)
        {
            var at = place._position + Vector3.Normalize(place._right) * ((i - Across / 2) * Room);
            if (CarHelper.rayCastRoad(at, out var road)) new Node("Tyres") { Position = road.Point }.Add<TyreStack>();
        }
    }

    public override void OnCreated()
    {
        Node.Add(new MeshView { Mesh = Assets.Load<Mesh>("Prop/Tyres") });
        Node.Add(new BoxCollider { Centre = Vector3.UnitY, Size = new(2), IsTrigger = true });
        Node.SetLayer(LayerManager.LAYER_ITEM);
        Node.Add<ItemCollisionNotice>().addEventListener(this);
    }

    bool IEvent.onStart(int id, Collider? c)
    {
        if (c == null || flight != default) return false;
        float aside = MathF.CopySign(14, c.Node.ToLocal(Node.Position).X);
        flight = c.Node.Forward * 50 + c.Node.Right * aside + Vector3.UnitY * 5;
        return true;
    }

    public override void OnFrame()
    {
        if (flight == default) return;
        flies += Clock.Delta;
        flight.Y -= Gravity * Clock.Delta;
        Node.Position += flight * Clock.Delta;
        Node.LocalAngles = new(0, flies * 500, 0);
        if (flies > Gone) Node.Destroy();
    }
}
