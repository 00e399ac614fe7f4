using System.Numerics;

namespace Overdrift.Game;

/// <summary>Nobody drives without mistakes: now and then a driver brakes too late and is carried to the outer kerb. The weaker he is, the oftener.</summary>
public partial class CarNPC
{
    /// <summary>Bends of a hundred that the best driver gets wrong, and how many more for each car that is better than his.</summary>
    const int Slips = 4, SlipsMore = 4;
    /// <summary>Metres that he keeps from the walls then, and metres ahead at which a bend shows its direction.</summary>
    const float KerbRoom = 3, ShowsBend = 40;
    const float BrakesLate = 10, BrakesFor = 0.6f, ComesBackAfter = 0.7f;

    /// <summary>Seconds since he went wrong, and seconds until he has his line again.</summary>
    float wrongFor, wrongStill;
    /// <summary>To which side the bend carries him, 0 while all goes well.</summary>
    int carriedTo;
    bool bendWasNear;

    void slipLoop(float speed, float dt)
    {
        bool near = BendIsNear(speed);
        if (near && !bendWasNear && RandomUtil.getRandomInteger(0, 100) < Slips + SlipsMore * BetterCars())
        {
            float turns = Vector3.Dot(_track!.getWP(ShowsBend, out _)._forward, _curWp._right);
            (carriedTo, wrongFor, wrongStill) = (turns > 0 ? -1 : 1, 0, ComesBackAfter);
        }
        bendWasNear = near;
        if (carriedTo == 0) return;
        if (_curWp._isCruve) wrongFor += dt;
        else if (wrongFor > 0) wrongStill -= dt;
        if (wrongStill <= 0) carriedTo = 0;
    }

    bool BrakesTooLate => carriedTo != 0 && wrongFor is > 0 and < BrakesFor;

    int BetterCars()
    {
        int better = 0;
        foreach (var other in _control.getCars())
            if (other is CarNPC && other._info.getPRValue() > _info.getPRValue()) better++;
        return better;
    }
}
