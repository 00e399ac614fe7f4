using System.Globalization;

namespace Overdrift.Game;

/// <summary>In a race with others: how far the leader is ahead or, for the leader, how far the second is behind.</summary>
public sealed class TheDistanceFromTheFirst : IFirRacingItem
{
    FirRacingViewBase _view = null!;
    bool isFirst, _isHideTipOfDis;

    public void init(FirRacingViewBase view)
    {
        _view = view;
        if (view._disDes != null) view._disDes.text = "";
        if (view._distanceNum != null) view._distanceNum.text = "";
        showPlate(false);
    }

    public void update(float dt)
    {
        if (_isHideTipOfDis || _view._disDes == null || _view._distanceNum == null) return;
        if (_view._rankMsg is not { } places) return;
        showPlate(places.rankInfo.Count > 1);
        _view._disDes.text = checkIsFirst(places) ? "领先第二名:" : "距离第一名:";
        _view._distanceNum.text = MathF.Round(_view._pvpDistance).ToString(CultureInfo.InvariantCulture) + "m";
    }

    /// <summary>Without places, or alone on the road, there is nothing to say on it.</summary>
    void showPlate(bool isShown)
    {
        if (_view._distanceTran != null) _view._distanceTran.Active = isShown;
    }

    /// <summary>Stays as it was while the message says nothing of the player.</summary>
    bool checkIsFirst(RaceRankBroadCast places)
    {
        foreach (var place in places.rankInfo)
            if (place.uid == EntityManager.Instance._userEntity.uid) isFirst = place.rank == 0;
        return isFirst;
    }

    /// <summary>The race is over, for the player or for all.</summary>
    public void hideTipOfDis()
    {
        _isHideTipOfDis = true;
        showPlate(false);
    }
}
