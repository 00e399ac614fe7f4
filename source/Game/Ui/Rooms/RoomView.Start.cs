namespace Overdrift.Game;

/// <summary>All are ready: everybody sees who drives what, and off they go.</summary>
public sealed partial class RoomView
{
    const float CarsShownFor = 3;

    void showPlayerCar(List<PVPPlayerData> drivers, Bundle data)
    {
        for (int i = 0; i < Math.Min(drivers.Count, Seats); i++)
        {
            // A room that is not full has free chairs between the drivers.
            int at = rules.getPlayerSeat(drivers[i]._uid);
            chairs[at is >= 0 and < Seats ? at : i].showCar(DaoManager.Instance._mountDao._pvpCarList[drivers[i]._pvpCarId]._carPicName);
        }
        _chatAbout.freeze();
        _viewObj.Get<Animator>()!.Play("Am_RoomCar");
        _viewObj.Need("effect 321")!.Active = true;
        AudioManager.Instance.play(AudioManager.SOUND_CAR_START);
        startCoroutine(toRaceViewRec(data));
    }

    IEnumerator<object?> toRaceViewRec(Bundle data)
    {
        yield return Wait.Seconds(CarsShownFor);
        // Who was sent out meanwhile, or came back to the race another way, doesn't start it here.
        if (!_viewObj.IsAlive()) yield break;
        var races = BusinessManager.Instance._raceBiz;
        races.enterRace(races.initRacePVPAutoDrive((byte)data.GetObject(EventDataKey.MAP_ID)!, (List<PVPPlayerData>)data.GetObject(EventDataKey.PLAYER_LIST)!));
    }
}
