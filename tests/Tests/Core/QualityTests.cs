/*
 * Checks how a device is graded and what follows for the picture. FakeDevice answers the grader's
 * questions from a dictionary, and Grade runs genDefaultLevel on a new QualityManager, so most
 * tests vary one or two facts and read the resulting levels. Later tests cover the choice of a
 * smaller picture, its link to the window size, and the distances at which versions of a model
 * change. The last one grades desktop machines with the game's own device table.
 */
namespace Overdrift.Tests;

public class QualityTests : Fresh
{
    /// <summary>A device of which only the facts that grade it are known.</summary>
    public class FakeDevice : System.Reflection.DispatchProxy
    {
        Dictionary<string, object> facts = [];

        /// <summary>
        /// The defaults describe a strong machine, so a low grade in a test comes from the fact
        /// that the test has set.
        /// </summary>
        public static IDeviceInfo Of(int cores = 16, float frequency = 3, short memory = 16000, string gpu = "", string cpu = "", string model = "")
        {
            var device = Create<IDeviceInfo, FakeDevice>();
            ((FakeDevice)(object)device).facts = new()
            {
                ["getCpuCoresNum"] = cores, ["getCpuCurFreq"] = frequency, ["getTotalMemory"] = memory,
                ["getGpuModel"] = gpu, ["getCpuModel"] = cpu, ["getDeviceModel"] = model,
            };
            return device;
        }

        /// <summary>
        /// A question without an entry throws, so a grader that starts to ask for another fact
        /// fails here until Of supplies it.
        /// </summary>
        protected override object Invoke(System.Reflection.MethodInfo? method, object?[]? arguments) => facts[method!.Name];
    }

    /// <summary>
    /// Without rows the table is empty, and the grade rests on the built-in rules.
    /// </summary>
    static QualityManager Grade(IDeviceInfo device, params DeviceData[] table)
    {
        var manager = new QualityManager();
        manager.genDefaultLevel(device, table);
        return manager;
    }

    /// <summary>
    /// Cores times frequency is not the measure: 4 × 2.1 = 8.4 grades HIGH but 6 × 1.8 = 10.8 just
    /// MID. The limits depend on the number of cores.
    /// </summary>
    [Theory]
    [InlineData(4, 2.0f, QualityLevel.WORST)]
    [InlineData(4, 2.1f, QualityLevel.HIGH)]
    [InlineData(6, 1.8f, QualityLevel.MID)]
    [InlineData(10, 1.0f, QualityLevel.HIGH)]
    public void Processors(int cores, float frequency, QualityLevel level) => Assert.Equal(level, Grade(FakeDevice.Of(cores, frequency))._cpuLevel);

    /// <summary>
    /// 1000 still belongs to WORST, and 1001 begins MID. A reading of 0 grades HIGH, not WORST.
    /// </summary>
    [Theory]
    [InlineData(0, QualityLevel.HIGH)]
    [InlineData(1000, QualityLevel.WORST)]
    [InlineData(1001, QualityLevel.MID)]
    [InlineData(2001, QualityLevel.HIGH)]
    [InlineData(short.MaxValue, QualityLevel.HIGH)]
    public void Memory(short megaBytes, QualityLevel level) => Assert.Equal(level, Grade(FakeDevice.Of(memory: megaBytes))._memoryLevel);

    /// <summary>
    /// Letter case does not matter. The Mali series have scales of their own: T628 is LOW although
    /// the smaller number 450 is MID. An unknown family grades HIGH whatever its number.
    /// </summary>
    [Theory]
    [InlineData("Adreno (TM) 320", QualityLevel.LOW)]
    [InlineData("Adreno (TM) 330", QualityLevel.MID)]
    [InlineData("adreno 430", QualityLevel.HIGH)]
    [InlineData("Mali-T628", QualityLevel.LOW)]
    [InlineData("Mali-T760", QualityLevel.MID)]
    [InlineData("Mali-T880", QualityLevel.HIGH)]
    [InlineData("Mali-400", QualityLevel.LOW)]
    [InlineData("Mali-450", QualityLevel.MID)]
    [InlineData("Unheard-of 9000", QualityLevel.HIGH)]
    public void Graphics_without_a_table_row(string gpu, QualityLevel level) => Assert.Equal(level, Grade(FakeDevice.Of(gpu: gpu))._gpuLevel);

    [Fact]
    public void The_table_decides_first_by_both_chips_then_by_the_processor()
    {
        DeviceData both = new() { _id = 1, _cpu = "snap", _gpu = "adreno", _level = QualityLevel.LOW, _isOpenFilter = true };
        DeviceData processor = new() { _id = 2, _cpu = "SNAP", _gpu = "other", _level = QualityLevel.MID };
        // The processor's row stands first and fits as well, yet the row that matches both chips
        // wins. Names are matched as parts, ignoring case: "snap" is found in " Snap 1".
        Assert.Equal((1, 1, QualityLevel.LOW, false), Facts(Grade(FakeDevice.Of(gpu: "Adreno 9", cpu: " Snap 1"), processor, both)));
        // No row fits both chips now, so the processor alone decides and the row's "other" is
        // ignored. The first value changes from 1 to 2 with the way the row was found.
        Assert.Equal((2, 2, QualityLevel.MID, true), Facts(Grade(FakeDevice.Of(gpu: "Mali", cpu: "snap"), processor, both)));
        static (int, int, QualityLevel, bool) Facts(QualityManager m) => (m._levelType, m._deviceId, m._gpuLevel, m._isOpenGroundGlass);
    }

    [Fact]
    public void Old_graphics_make_no_fast_processor_slow()
    {
        DeviceData graphics = new() { _cpu = "", _gpu = "HD Graphics 4", _level = QualityLevel.MID };
        // The row's MID does not pull down the processor at 3.4. The one at 1.6 gets MID as well,
        // although four cores at 2.0 grade WORST without a table.
        var (fast, slow) = (Grade(FakeDevice.Of(4, 3.4f, gpu: "HD Graphics 4000"), graphics), Grade(FakeDevice.Of(4, 1.6f, gpu: "HD Graphics 4000"), graphics));
        Assert.Equal((QualityLevel.HIGH, QualityLevel.MID), (fast._cpuLevel, fast._gpuLevel));
        Assert.Equal((QualityLevel.MID, QualityLevel.MID), (slow._cpuLevel, slow._gpuLevel));
    }

    [Fact]
    public void A_machine_that_is_weak_anywhere_draws_tracks_simply()
    {
        // Memory is the single weak fact here, and it sets the level of the whole device.
        var weak = Grade(FakeDevice.Of(memory: 500));
        Assert.Equal((QualityLevel.WORST, true), (weak._deviceLevel, weak._isShaderAdapter));
        // The model name alone lowers graphics and turns reflections off, without switching to the
        // simple shaders.
        var slow = Grade(FakeDevice.Of(model: "zukz2"));
        Assert.Equal((QualityLevel.LOW, false, false), (slow._gpuLevel, slow._isOpenReflect, slow._isShaderAdapter));
    }

    [Fact]
    public void This_machine_counts_with_its_whole_memory()
    {
        PlatformManager.Instance.init();
        var device = PlatformManager.Instance._deviceInfo;
        // The range for the frequency catches a value given in another unit, such as 3000 for 3.
        Assert.True(device.getTotalMemory() > 0 && device.getCpuCurFreq() is > 0.5f and < 10 && device.getCpuCoresNum() > 0);
        // Two calls must agree, so the id cannot be made up anew each time.
        Assert.Equal(device.getDeviceId(), device.getDeviceId());
    }

    /// <summary>
    /// The grade sets the height: 1080 for HIGH, 640 for MID, 480 for WORST. So 1280 × 720 shrinks
    /// to 640 lines as MID and to 480 as WORST, while 960 × 540 as MID is small enough to stay.
    /// </summary>
    [Theory]
    [InlineData(2560, 1440, QualityLevel.HIGH, 1921, 1080)]
    [InlineData(1920, 1080, QualityLevel.HIGH, 0, 0)]
    [InlineData(1280, 720, QualityLevel.MID, 1137, 640)]
    [InlineData(960, 540, QualityLevel.MID, 0, 0)]
    [InlineData(1280, 720, QualityLevel.WORST, 854, 480)]
    public void Large_screens_get_smaller_pictures(int width, int height, QualityLevel grade, int pictureWidth, int pictureHeight)
    {
        // No choice means that the picture keeps the size of the screen; it shows up as 0 × 0 in
        // the rows above.
        var picture = AndroidScreenAdapter.choose(width, height, grade) ?? default;
        Assert.Equal((pictureWidth, pictureHeight), ((int)picture.Width, (int)picture.Height));
    }

    [Fact]
    public void The_picture_follows_the_window()
    {
        QualityManager.Instance.genDefaultLevel(FakeDevice.Of(), []);
        // The settings are shared by the whole process, so they are kept here and put back before
        // the assertion, which may throw.
        var settings = RenderSettings.Current;
        new AndroidScreenAdapter().adapter();
        // Filling an array runs the resizes right here; a lazy query would run them after the
        // settings had been put back. The narrow window in the middle shows that the limit is
        // lifted again.
        int[] widest = [.. new[] { 3840, 1280, 2560 }.Select(static width =>
        {
            Screen.Resize(width, width * 9 / 16);
            return RenderSettings.Current.MaxWidth;
        })];
        // Resizing may change the settings once more, so it has to come before they are put back.
        Screen.Resize(1136, 640);
        RenderSettings.Current = settings;
        Assert.Equal([1921, 0, 1921], widest);
    }

    [Fact]
    public void Versions_of_a_thing_take_turns_as_it_goes_away()
    {
        MeshView[] versions = [new(), new()];
        new LODGroupSimple().setupLOD(versions, [50, 400]);
        // Each version covers its From up to but not including its To. With limits 50 and 400 the
        // first is shown at 49, the second at 51, and none at 401, which gives -1.
        int Shown(float distance) => Array.FindIndex(versions, version => distance >= version.From && distance < version.To);
        Assert.Equal([0, 0, 1, 1, -1], new[] { 0f, 49, 51, 399, 401 }.Select(Shown));
    }

    /// <summary>Without a graphics card the processor draws.</summary>
    [Theory]
    [InlineData("llvmpipe (LLVM 19.1.7, 256 bits)", 8, QualityLevel.MID)]
    [InlineData("llvmpipe (LLVM 19.1.7, 256 bits)", 4, QualityLevel.LOW)]
    [InlineData("Microsoft Basic Render Driver", 2, QualityLevel.WORST)]
    [InlineData("Mesa Intel(R) HD Graphics 4000 (IVB GT2)", 4, QualityLevel.MID)]
    [InlineData("NVIDIA GeForce RTX 3060/PCIe/SSE2", 2, QualityLevel.HIGH)]
    public void Desktop_machines(string gpu, int cores, QualityLevel level)
    {
        const string table = "Device/device_quality_data.qv";
        // The whole table is passed in its own order, so a new or changed row can alter these
        // results. The core count shifts the grade of llvmpipe, while the GeForce stays HIGH with
        // two cores.
        var rows = TableFile.Read(SReader.Create(Assets.Read(table))!.ReadCommon(), table, () => new DeviceData());
        Assert.Equal(level, Grade(FakeDevice.Of(cores, gpu: gpu), [.. rows])._gpuLevel);
    }
}
