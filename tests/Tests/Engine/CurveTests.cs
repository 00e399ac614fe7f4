/*
 * Parses curves from text and compares their values at given times, or the error that a malformed
 * text brings.
 */
namespace Overdrift.Tests;

public class CurveTests
{
    /// <summary>
    /// Keys of two numbers are joined by straight lines: 1 - 0.4 / 0.5 = 0.2 at 0.9. Four numbers
    /// with zero slopes give 3t² - 2t³, which is 0.15625 at 0.25. A lone key holds at any time.
    /// </summary>
    [Theory]
    [InlineData("0 0; 0.5 1; 1 0", 0.25f, 0.5f)]
    [InlineData("0 0; 0.5 1; 1 0", 0.9f, 0.2f)]
    [InlineData("0 -0.49; 1 0.49", 0.5f, 0)]
    [InlineData("0 0 0 0; 1 1 0 0", 0.25f, 0.15625f)]
    [InlineData("0 3", 7, 3)]
    public void A_curve_is_written_key_by_key(string written, float at, float value) => Assert.Equal(value, Curve.Parse(written).At(at), 1e-4f);

    [Theory]
    [InlineData("")]
    [InlineData("0 1 2")]
    [InlineData("1 0; 0 1")]
    public void A_wrong_one_says_what_was_expected(string written) => Assert.Contains("curve", Assert.Throws<FormatException>(() => Curve.Parse(written)).Message);
}
