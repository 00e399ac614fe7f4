using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// The way of a car that is driven elsewhere, told in samples that come late, unevenly and sometimes many at once. It is
/// replayed as far behind the newest one as this line needs, so that the car is shown where it really drove.
/// </summary>
public sealed class CarTrail
{
    /// <summary>How many seconds the replay runs behind the newest sample at first, and how many it always keeps in reserve.</summary>
    const float FirstDelay = 0.2f, Reserve = 0.03f;
    /// <summary>To reach that reserve the replay runs up to this much faster or slower, which nobody notices.</summary>
    const float Haste = 0.08f, Pull = 1;
    /// <summary>After late samples the replay keeps a longer distance; it gives up this many seconds of it each second.</summary>
    const float Forgets = 0.02f;
    /// <summary>Seconds for which a car is followed after its last sample: its way is drawn out, and one that comes later begins it anew.</summary>
    public const float FollowedFor = 1;
    /// <summary>Seconds that the replay runs behind at most: a game that was slow or in the background has missed more.</summary>
    const float MostBehind = 1.5f;

    readonly record struct Moment(float Time, float Speed, Vector3 Position, Vector3 Angles, bool Drifts);

    readonly List<Moment> way = new(64);
    float now, spare, lastStamp;
    /// <summary>Seconds by which the newest sample is ahead of the replay when this line does its best.</summary>
    float most;

    public Vector3 Position { get; private set; }
    public Vector3 Angles { get; private set; }
    public float Speed { get; private set; }
    /// <summary>Degrees a second to the right.</summary>
    public float Turning { get; private set; }
    public bool Drifts { get; private set; }
    /// <summary>By the driver's race clock: when the car was here.</summary>
    public float Stamp => way.Count == 0 ? 0 : lastStamp - (way[^1].Time - now);

    /// <summary>False when the way begins anew with this sample.</summary>
    public bool Add(RaceDriveInfo sample)
    {
        float gap = sample.timestamp - lastStamp;
        lastStamp = sample.timestamp;
        bool goesOn = way.Count > 0 && gap < FollowedFor;
        if (!goesOn)
        {
            way.Clear();
            (now, spare, most) = (-FirstDelay, FirstDelay, FirstDelay);
        }
        // The server may have put its driver's clock right.
        float time = goesOn ? way[^1].Time + (gap > 0 ? gap : Clock.StepTime) : 0;
        way.Add(new(time, sample.speed, new(sample.positionX, sample.positionY, sample.positionZ), new(sample.rotationX, sample.rotationY, sample.rotationZ), sample.isDrift));
        return goesOn;
    }

    /// <summary>Goes on by so many seconds.</summary>
    public void Advance(float dt)
    {
        if (way.Count == 0) return;
        now = MathF.Max(now, way[^1].Time - MostBehind);
        float ahead = way[^1].Time - now;
        // No line is that early: this game stood still meanwhile, and makes good what it has missed.
        if (ahead > most) (spare, most) = (spare + ahead - most, ahead);
        spare = MathF.Min(ahead, spare + Forgets * dt);
        float hurried = dt * Math.Clamp((spare - Reserve) * Pull, -Haste, Haste);
        now += dt + hurried;
        (spare, most) = (spare - hurried, most - hurried);
        while (way.Count > 2 && way[1].Time <= now) way.RemoveAt(0);
        if (way.Count == 1) Show(way[0], way[0], 0);
        else if (now <= way[^1].Time) Show(way[0], way[1], Maths.Clamp01((now - way[0].Time) / (way[1].Time - way[0].Time)));
        else DrawOut(way[^2], way[^1], MathF.Min(now - way[^1].Time, FollowedFor));
    }

    void Show(Moment from, Moment to, float share)
    {
        Position = Maths.LerpFree(from.Position, to.Position, share);
        Angles = new(Maths.LerpAngle(from.Angles.X, to.Angles.X, share), Maths.LerpAngle(from.Angles.Y, to.Angles.Y, share), Maths.LerpAngle(from.Angles.Z, to.Angles.Z, share));
        Speed = Maths.Lerp(from.Speed, to.Speed, share);
        Drifts = to.Drifts;
        Turning = from.Time < to.Time ? Maths.LerpAngle(0, to.Angles.Y - from.Angles.Y, 1) / (to.Time - from.Time) : 0;
    }

    /// <summary>Nothing newer has come: the car goes on along the bend that it is in.</summary>
    void DrawOut(Moment from, Moment last, float beyond)
    {
        Show(from, last, 1);
        var step = (last.Position - from.Position) / (last.Time - from.Time);
        float turned = Turning * beyond;
        Position += Vector3.Transform(step * beyond, Maths.FromAngles(0, turned / 2, 0));
        Angles += new Vector3(0, turned, 0);
    }
}
