/*
 * Fills one card of the ladder loading screen and turns it up when its time has come. init binds
 * the card's nodes and must come first, setInfo then gives it a driver and a delay, and isIsFinish
 * is polled each frame until it returns true. PopLoadingView drops the card at that point.
 */
namespace Overdrift.Game;

/// <summary>One car's card while a ladder race is loaded. It turns up after its delay, with the car on it.</summary>
public sealed class CarLoadingInfo
{
    Text _pr = null!, _name = null!, _integral = null!;
    Image _car = null!, _image = null!, _head = null!;
    Animator? _ani;
    float _delayTime;

    public void init(Node card)
    {
        (_pr, _name, _integral) = (find<Text>(card, "PR"), find<Text>(card, "Name"), find<Text>(card, "Integral"));
        (_car, _image, _head) = (find<Image>(card, "Car"), find<Image>(card, "Image"), find<Image>(card, "Head/Mask/Picture"));
        _ani = card.Get<Animator>();
    }

    static T find<T>(Node card, string name) where T : Component => card.Need(name)!.Get<T>()!;

    public void setInfo(CarInfo car, float delay)
    {
        _delayTime = delay;
        CarPhoto.Show(_car, car, CameraType.Loading);
        _pr.text = $"PR:{car.getPRValue()}";
        // A format string, not a colour: the player's own card gets orange text. The name goes in
        // as an argument, so braces in it are not read as placeholders.
        string color = car._id == EntityManager.Instance._userEntity.uid.ToString() ? "<color=orange>{0}</color>" : "{0}";
        _name.text = string.Format(color, "昵称:  " + Text.Plain(car._nickName));
        _integral.text = string.Format(color, $"积分:  {car._integral}");
        if (DriverFace.Of(car) is { } face) _head.Sprite = face;
    }

    /// <summary>True once the card is turned up.</summary>
    public bool isIsFinish()
    {
        // Stops counting once below zero. A delay of 0.5 is over after about half a second, but
        // the card still waits until the car image has a sprite.
        if (_delayTime >= 0) _delayTime -= Clock.Delta;
        if (_delayTime >= 0 || _car.Sprite == null) return false;
        show();
        return true;
    }

    void show()
    {
        (_image.Node.Active, _car.Node.Active) = (false, true);
        _ani?.Play("Show");
    }
}
