namespace Overdrift.Game;

/// <summary>Somebody at the wheel of the player's car: looks once a frame, then says what hands do.</summary>
public interface IDriver
{
    CarPlayer Car { get; }
    bool Drifts { get; set; }
    bool UsesNitro { get; set; }

    void Look();

    /// <summary>−1 left, 1 right.</summary>
    int Turn { get; }
    bool Brakes { get; }
    bool Burns { get; }
}

public static class Drivers
{
    /// <summary>Without a race's own input.</summary>
    public static void Drive(this IDriver driver)
    {
        driver.Look();
        driver.Car.inputTurn(driver.Turn);
        driver.Car.inputBrake(driver.Brakes);
        driver.Car.inputAcc(driver.Burns);
    }
}
