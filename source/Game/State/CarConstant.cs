/*
 * Fixed sets of words for sorting and describing cars, with no logic of their own.
 */
namespace Overdrift.Game;

/// <summary>The words that the car table describes its cars with.</summary>
public static class CarConstant
{
    public enum CarLabel { CAR_QUALITY, CAR_COUNTRY, CAR_TYPE, CAR_PLANET, CAR_FACTORY }
    /// <summary>
    /// Numbered by position, D as 0 up to S as 4, so a grade put in between renumbers those after
    /// it.
    /// </summary>
    public enum CarQuality { D, C, B, A, S }
    public enum CarCountry { CHINA, USA, JAPAN, UK, FRANCE, GERMANY, ITALY, POLAND, SWEDEN, LEBANON }
    public enum CarType { HOUSEHOLD_COUPE, LINEAR_ACC, STREET_COUPE, SUPPER, SKYLINE, HEV }
    public enum CarPlanet { STAR, MOON, SUN }
    public enum CarPrefType { UNKNOWN, SPEED, DRIFT, NOS, ACC, OPERABILITY, MASS }
}
