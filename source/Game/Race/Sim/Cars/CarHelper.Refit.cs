/*
 * Changes the part in one slot of a finished car: the install methods go through Exchange, which
 * empties the slot with Strip and then calls FitPart, while the removal methods use Strip alone.
 */
namespace Overdrift.Game;

/// <summary>Changes one part of a car that stands there already.</summary>
public static partial class CarHelper
{
    public static void setCarModForSpoiler(string? path, Node car, string name) => Exchange(path, car, name, SPOILER, _spoiler);
    public static void setCarModForEmpennage(string? path, Node car, string name) => Exchange(path, car, name, EMPENNAGE, _empennage);
    public static void setCarModForAirPort(string? path, Node car, string name) => Exchange(path, car, name, AIRPORT, _airport);
    public static void setCarModForAirModel(string? path, Node car, string name) => Exchange(path, car, name, AIRMODEL, _shovel);

    public static void unistallSpoiler(Node car) => Strip(car, SPOILER);
    public static void unistallEmpennage(Node car) => Strip(car, EMPENNAGE);
    public static void unistallAirport(Node car) => Strip(car, AIRPORT);
    public static void unistallAirModel(Node car) => Strip(car, AIRMODEL);

    public static void uninstallMod(Node car)
    {
        unistallSpoiler(car);
        unistallEmpennage(car);
        unistallAirport(car);
        unistallAirModel(car);
    }

    static void Exchange(string? path, Node car, string name, string slot, string folder)
    {
        // FitPart builds the model path from this shared folder, so it is set first. It stays set
        // for whatever is built next.
        _prefabPath = name;
        // Strip shows the factory part and FitPart hides it again. With an empty path FitPart
        // returns at once, so the factory part stays visible.
        Strip(car, slot);
        FitPart(car, slot, folder, path);
    }

    /// <summary>What the car wore when it was new comes back.</summary>
    static void Strip(Node car, string slot)
    {
        if (car.Find(slot) is not { } place) return;
        // Loops over a copy, as destroying a part may change Children.
        foreach (var part in place.Children.ToArray())
        {
            if (part.Name == FactoryPart) part.Active = true;
            else part.Destroy();
        }
    }
}
