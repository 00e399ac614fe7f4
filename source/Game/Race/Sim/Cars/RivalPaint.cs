using System.Numerics;

namespace Overdrift.Game;

/// <summary>No two cars of a race look alike, and nobody wears the player's colour: a computer driver whose paint is taken gets another one.</summary>
static class RivalPaint
{
    /// <summary>How far apart two colours are that a player tells apart at speed.</summary>
    const float Apart = 0.42f;

    /// <summary>White is a little grey: in full sun the car would else be one white spot.</summary>
    static readonly Vector4[] spare =
    [
        .. from text in (string[])["#2E7BFF", "#FFC414", "#E83428", "#C7C7C3", "#8A3FE0", "#FF7A1F", "#2FBF4E", "#FF6FAE", "#22262E", "#20B8D8"] select TemplateReader.Vector4(text),
    ];

    public static void Apply(CarBase car)
    {
        // Friends talk of each other's cars: all see the same ones.
        if (car is CarNetOpp) return;
        // The ladder has dealt out its paints before: its loading screen shows them.
        if (car.getCarInfo() is not { _carType: CarInfo.CarType.NPC, _carModInfo._sparePaint: 0 } || PaintOf(car) is not { } own) return;
        var taken = new List<Vector4>();
        if (car._race.getPlayerCar() is { } player && PaintOf(player) is { } players) taken.Add(players.Tint);
        foreach (var other in car._race.getCars())
            if (other != car && PaintOf(other) is { } paint) taken.Add(paint.Tint);
        if (IsFree(own.Tint, taken)) return;
        foreach (var color in spare)
            if (IsFree(color, taken))
            {
                MeshView.Paint(car.getStaticPart()!, color, own.Accent);
                return;
            }
    }

    static MeshView? PaintOf(CarBase car) => car.getStaticPart()?.Find($"{CarHelper.NAME_BODY_BASE}/Body/m_m")?.Get<MeshView>();

    static bool IsFree(Vector4 color, List<Vector4> taken) => taken.TrueForAll(other => Vector4.Distance(color, other) > Apart);
}
