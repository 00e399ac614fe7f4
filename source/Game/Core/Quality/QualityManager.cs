using System.Text;

namespace Overdrift.Game;

/// <summary>Grades the machine once at the start, and says what effects it may have.</summary>
public sealed class QualityManager : Singleton<QualityManager>
{
    const int ANDROID_LOW_MEMORY = 1000, ANDROID_MID_MEMORY = 2000;
    const float ANDROID_LOW_CPU = 2.1f;
    const int FewPictures = 30, UsualPictures = 60;
    /// <summary>Without a graphics card the processor draws; with eight cores it shows 30 pictures a second at the middle grade.</summary>
    const int CoresForMid = 6, CoresForLow = 3;
    const string SlowDevice = "ZUKZ2";
    /// <summary>Screens are designed for this shape.</summary>
    const float DesignShape = 1.7777778f;

    /// <summary>Race cars would use the model of the garage.</summary>
    public static bool s_isRaceUseHMCar;

    public QualityLevel _cpuLevel { get; private set; }
    public QualityLevel _memoryLevel { get; private set; }
    /// <summary>Decides what is drawn, in the renderer too.</summary>
    public QualityLevel _gpuLevel { get; private set; }
    public QualityLevel _deviceLevel { get; private set; }
    /// <summary>How the graphics grade was found: 1 both chips in the table, 2 the processor, 3 family and model, 4 by memory.</summary>
    public int _levelType { get; private set; }
    public int _deviceId { get; private set; }

    public bool _isOpenReflect { get; private set; }
    /// <summary>Pop-ups may lie on a blurred picture.</summary>
    public bool _isOpenGroundGlass { get; private set; }
    /// <summary>Filters over the whole picture.</summary>
    public bool _isOpenFilter { get; private set; }
    /// <summary>Everything is drawn as simply as can be.</summary>
    public bool _isShaderAdapter { get; private set; }
    public bool _isOpenProjector { get; private set; }

    public void init()
    {
        var devices = DaoManager.Instance._deviceDao;
        if (devices._deviceList.Count == 0) devices.loadDeviceData();
        genDefaultLevel(PlatformManager.Instance._deviceInfo, devices._deviceList);
        showDeviceInfo();
    }

    /// <summary>For the window, which opens before any table is loaded.</summary>
    public void gradeForWindow()
    {
        const string table = "Device/device_quality_data.qv";
        var rows = SReader.Create(Assets.Read(table)) is { } reader ? TableFile.Read(reader.ReadCommon(), table, () => new DeviceData()) : [];
        genDefaultLevel(new DeviceInfoDesktopImpl(), rows);
    }

    public void genDefaultLevel(IDeviceInfo device, IReadOnlyList<DeviceData> table)
    {
        _isOpenReflect = _isOpenGroundGlass = true;
        _cpuLevel = (device.getCpuCoresNum(), device.getCpuCurFreq()) switch
        {
            ( <= 4, < ANDROID_LOW_CPU) => QualityLevel.WORST,
            ( <= 8, < ANDROID_LOW_CPU) => QualityLevel.MID,
            _ => QualityLevel.HIGH,
        };
        _memoryLevel = device.getTotalMemory() switch
        {
            0 or > ANDROID_MID_MEMORY => QualityLevel.HIGH,
            <= ANDROID_LOW_MEMORY => QualityLevel.WORST,
            _ => QualityLevel.MID,
        };
        calcGpuLevel(device, table);
        if (Machine.IsSoftware(device.getGpuModel())) _gpuLevel = (QualityLevel)Math.Min((int)_gpuLevel, (int)levelOfCores(device.getCpuCoresNum()));
        if (has(device.getDeviceModel(), SlowDevice))
        {
            _cpuLevel = _gpuLevel = _deviceLevel = QualityLevel.LOW;
            _isOpenReflect = false;
        }
        if (_memoryLevel == QualityLevel.WORST || _cpuLevel == QualityLevel.WORST || _gpuLevel == QualityLevel.WORST)
        {
            _deviceLevel = QualityLevel.WORST;
            _isShaderAdapter = true;
        }
        if (_gpuLevel is QualityLevel.WORST or QualityLevel.LOW) _isOpenGroundGlass = false;
        if (_gpuLevel == QualityLevel.HIGH) _isOpenProjector = true;
        bool isSlow = _gpuLevel == QualityLevel.WORST;
        RenderSettings.Current = RenderSettings.Current with { VerticalSync = !isSlow, PicturesPerSecond = isSlow ? FewPictures : UsualPictures };
    }

    void calcGpuLevel(IDeviceInfo device, IReadOnlyList<DeviceData> table)
    {
        string gpu = device.getGpuModel().Trim(), cpu = device.getCpuModel().Trim();
        var row = table.FirstOrDefault(r => has(gpu, r._gpu.Trim()) && has(cpu, r._cpu.Trim()));
        _levelType = row != null ? 1 : 2;
        row ??= table.FirstOrDefault(r => has(cpu, r._cpu.Trim()));
        if (row != null)
        {
            (_gpuLevel, _isOpenFilter, _deviceId) = (row._level, row._isOpenFilter, row._id);
            // A row for any processor says nothing against a fast one beside old graphics.
            if (row._cpu.Length > 0 || _cpuLevel < row._level) _cpuLevel = row._level;
            return;
        }
        (_levelType, _gpuLevel) = levelOfFamily(gpu, StringUtil.getIntFromString(gpu)) is { } level ? (3, level) : (4, _memoryLevel);
    }

    static QualityLevel levelOfCores(int cores) => cores >= CoresForMid ? QualityLevel.MID : cores >= CoresForLow ? QualityLevel.LOW : QualityLevel.WORST;

    /// <summary>Null for a family or number that says nothing.</summary>
    QualityLevel? levelOfFamily(string gpu, int model)
    {
        if (has(gpu, "Adreno")) return model < 0 ? null : model <= 320 ? QualityLevel.LOW : model > 420 ? QualityLevel.HIGH : QualityLevel.MID;
        if (has(gpu, "PowerVR SGX")) return model < 0 ? null : model <= 540 ? QualityLevel.LOW : QualityLevel.MID;
        if (!has(gpu, "Mali")) return null;
        if (has(gpu, "Mali T") || has(gpu, "Mali-T"))
            return model < 0 ? _gpuLevel : model <= 628 ? QualityLevel.LOW : model <= 760 ? QualityLevel.MID : QualityLevel.HIGH;
        return model < 0 ? null : model is 200 or 300 or 400 ? QualityLevel.LOW : QualityLevel.MID;
    }

    static bool has(string text, string part) => text.Contains(part, StringComparison.OrdinalIgnoreCase);

    /// <summary>Fewer and shorter-lived particles on weaker graphics, in the node and below it.</summary>
    public void setParticleLevel(Node? node)
    {
        if (node == null) return;
        foreach (var particles in node.GetAll<Particles>(inactiveToo: false))
        {
            int share = _gpuLevel switch { QualityLevel.WORST or QualityLevel.LOW => 4, QualityLevel.MID => 2, _ => 1 };
            if (particles.Max > 1 && share > 1) (particles.Max, particles.Life) = (particles.Max / share, particles.Life * 0.5f);
            particles.Max = Math.Max(particles.Max, 1);
            const float shortest = 0.1f;
            particles.Life = new(MathF.Max(particles.Life.From, shortest), MathF.Max(particles.Life.To, shortest));
        }
    }

    /// <summary>Shows as much of the scene's width on any screen.</summary>
    public void screenAdapterForCamera(Camera camera) => camera.FieldOfView *= getScreenRatio();

    /// <summary>Above 1 on screens that are less wide than the design.</summary>
    public float getScreenRatio() => DesignShape / Screen.Aspect;

    void showDeviceInfo()
    {
        var device = PlatformManager.Instance._deviceInfo;
        string found = _levelType switch
        {
            1 => $"【1.数据库中查到cpu+gpu】id:{_deviceId}",
            2 => $"【2.数据库中查到cpu】id:{_deviceId}",
            3 => "【3.db中未查到cpu和gpu, 按型号区间划分】",
            _ => "【4.db中未查到cpu和gpu，按照内存水平分级】",
        };
        var text = new StringBuilder("___");
        text.Append($"分级方式：{found} cpu:{device.getCpuModel()} {device.getCpuArchitectureType()} {device.getCpuCoresNum()}x{device.getCpuCurFreq()} ");
        text.Append($"memory:{device.getRemainMemory()}/{device.getTotalMemory()} gpu:{device.getGpuModel()} {device.getGpuVendor()} {device.getGpuVersion()} ");
        text.Append($"resolution:{device.getResolution()} cpuLevel:{_cpuLevel} memoryLevel:{_memoryLevel} gpuLevel:{_gpuLevel} deviceLevel:{_deviceLevel} ");
        text.Append($"HMCar:{s_isRaceUseHMCar} {RenderSettings.Current}");
        Log.Info(text.ToString());
        if (DebugConfig.s_isShowDeviceDialog) PlatformManager.Instance._mainUIThread.showSimpleDialog("LOG信息", text.ToString(), "哦");
    }
}
