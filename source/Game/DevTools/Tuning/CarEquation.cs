/*
 * Lets the equations' constants be tuned while the game runs. OnStart copies the public fields
 * into private ones; each frame then compares the two sets and, on any difference, copies again
 * and posts the whole set.
 */
namespace Overdrift.Game;

/// <summary>The constants of the car's equations of motion as fields; every change is posted.</summary>
public sealed class CarEquation : Component
{
    /// <summary>
    /// The names do not tell the values: _const0002 starts at 0.0022 and _constOpa1600 at 3050.
    /// </summary>
    public float _const120 = 120, _const0005 = 0.005f, _const01 = 0.1f, _const150 = 150, _const0002 = 0.0022f, _const100 = 100;
    public float _collisionStrength = 2, _collisionStrengthAttenuation = 0.9f;
    public float _const150Old = 150, _dirRadio = 0.9f, _constOpa6 = 3.5f, _constOpa1600 = 3050, _const2 = 5, _const3 = 2;

    /// <summary>As posted last.</summary>
    float const120, const0005, const01, const150, const0002, const100, collisionStrength, collisionStrengthAttenuation,
        const150Old, dirRadio, constOpa6, constOpa1600, const2, const3;

    /// <summary>
    /// Since everything is remembered here, the starting values are not posted by themselves; they
    /// first go out along with a later change.
    /// </summary>
    public override void OnStart() => Remember();
    public override void OnFrame() => updateEqiation();

    void Remember()
    {
        (const120, const0005, const01, const150, const0002, const100) = (_const120, _const0005, _const01, _const150, _const0002, _const100);
        (collisionStrength, collisionStrengthAttenuation) = (_collisionStrength, _collisionStrengthAttenuation);
        (const150Old, dirRadio, constOpa6, constOpa1600, const2, const3) = (_const150Old, _dirRadio, _constOpa6, _constOpa1600, _const2, _const3);
    }

    void updateEqiation()
    {
        // An exact comparison. A new constant must be added here, in Remember and in the message;
        // missing in Remember alone, it would post in every frame once changed.
        if ((const120, const0005, const01, const150, const0002, const100) == (_const120, _const0005, _const01, _const150, _const0002, _const100)
            && (collisionStrength, collisionStrengthAttenuation) == (_collisionStrength, _collisionStrengthAttenuation)
            && (const150Old, dirRadio, constOpa6, constOpa1600, const2, const3) == (_const150Old, _dirRadio, _constOpa6, _constOpa1600, _const2, _const3)) return;
        // Comes before the post, so that a change made by a listener is still seen in the next
        // frame.
        Remember();
        NotificationCenter.getInstance().postMessage(Event.TEST_CAREQUATION, new CarEquationData
        {
            _const120 = _const120, _const0005 = _const0005, _const01 = _const01, _const150 = _const150, _const0002 = _const0002, _const100 = _const100,
            _collisionStrength = _collisionStrength, _collisionStrengthAttenuation = _collisionStrengthAttenuation,
            _const150Old = _const150Old, _dirRadio = _dirRadio, _constOpa6 = _constOpa6, _constOpa1600 = _constOpa1600, _const2 = _const2, _const3 = _const3,
        });
    }
}
