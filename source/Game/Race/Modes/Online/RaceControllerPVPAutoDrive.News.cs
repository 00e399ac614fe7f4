/*
 * Turns the server's messages into changes of the race and into events for the views.
 * handleMessage lets the base class act first and then chooses by id: samples go to move, places
 * to rank, the result to end, and orders to the player's car. The rows and states kept here are
 * shared with the frame code of the same class, which reads the places to work out the distance
 * shown.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>What the server tells of a running race.</summary>
public sealed partial class RaceControllerPVPAutoDrive
{
    public override bool handleMessage(int id, object? data)
    {
        // The base goes first because it sets _finishCountDown and _endTime for the count-down
        // that is shown below. Its answer is dropped: a car's sample alone is answered with true.
        base.handleMessage(id, data);
        switch (id)
        {
            case Event.NET_SYNDATA when data is RaceDriveInfo sample:
                move(sample);
                return true;
            case Event.NET_RACE_BEGIN: _timer = FinishWithin; break;
            // A result that is missing or of another type becomes an empty one, so that the race
            // ends all the same.
            case Event.NET_RACE_END: end(data as RaceResultResp ?? new()); break;
            case Event.NET_FINISH_COUNTDOWN: showCountDown(); break;
            case Event.NET_RANK_CHANGE when data is RaceRankBroadCast ranks: rank(ranks); break;
            case Event.NET_PLAYER_STATE when data is RaceStateBroadCast states:
                foreach (var player in states.state) _playerStateDict[(int)player.uid] = player.state;
                Tell(ViewId.RACE, ViewEventConstant.RACE_REFRESH_STATE_OF_PLAYER, (EventDataKey.PLAYER_STATES, states));
                break;
            case Event.NET_AI when data is RaceAIResp order: _netPlayer?.executeAI(order); break;
            case Event.NET_RESUME_RACE: resume(); break;
            // The cars drive themselves: the next frame goes on, and the server hears of the way when the line is back.
            case Event.NET_PAUSE_RACE: pause(true); break;
        }
        return false;
    }

    void move(RaceDriveInfo sample)
    {
        // The player's own sample moves no car, it only sets the race clock, in the controller and
        // in the car alike.
        if (_netOppDict.TryGetValue((int)sample.uid, out var car)) car.addSynData(sample);
        else if (sample.uid == EntityManager.Instance._userEntity.uid) _eclipseTime = _player!._eclipseTime = sample.timestamp;
    }

    void rank(RaceRankBroadCast ranks)
    {
        foreach (var row in ranks.rankInfo)
        {
            _rankInfoDict[(int)row.uid] = row;
            if (_carinsIdDic.TryGetValue((int)row.uid, out var car)) car.setRank((short)row.rank);
        }
        Tell(ViewId.RACE, ViewEventConstant.RACE_REFRESH_RANK_INFO, (EventDataKey.RANK_INFO, ranks));
    }

    void end(RaceResultResp result)
    {
        // playerEndGame acts only on the value 1 and leaves 2 behind, so this has to come before
        // the call.
        _isGameEnd = 1;
        playerEndGame();
        _finishCountDown = false;
        SetState(GAMESTATE.ENDING);
        Tell(ViewId.RACE, ViewEventConstant.RACE_ROOM_GAME_OVER);
        Tell(ViewId.PVP_ROOM_SETTLE_VIEW, ViewEventConstant.PVP_ROOM_GAME_OVER_TO_SETTLE, (EventDataKey.ROOM_RESULT, result));
        D.i("比赛结束啦~~~~~~~~~~~~~~~~~~~~");
    }
}
