namespace Overdrift.Game;

/// <summary>Writes a curve's keys to the log, as a table's cell would hold them.</summary>
public sealed class TestAC : Component
{
    public QVParseUtil.Key[] ac = [];

    public override void OnStart() => D.i(QVParseUtil.printAnimationCurveInfo(ac));
}
