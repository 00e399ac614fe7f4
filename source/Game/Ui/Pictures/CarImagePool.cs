namespace Overdrift.Game;

/// <summary>
/// Pictures of cars exactly as their owners have them. Each look is photographed once and kept as a file; photos are
/// taken one at a time with frames between them, and whoever waits too long gets the picture from the catalogue.
/// </summary>
public sealed class CarImagePool : Singleton<CarImagePool>
{
    /// <summary>Frames after a photo, and after a look at the empty queue.</summary>
    const int _cd_frame = 10, _cd_wait = 5;

    readonly Dictionary<string, Sprite> _textureCache = [];
    readonly List<PhotoTask> _task_list = [];
    readonly PhotoTool _tool = new();
    int _timer;

    /// <summary>Done when all photos taken so far are on the disk.</summary>
    public Task Writing { get; private set; } = Task.CompletedTask;

    public CarImagePool() => PhotoFiles.DropOutdated();

    /// <summary>Calls back at once when the look was photographed before, else in a later frame. Without a callback the photo is only made ready.</summary>
    public void getCarImage(CarInfo car, carImageCallback? callBack, CameraType type)
    {
        // Large pictures that nobody asks for yet stay in their files.
        if (callBack == null && type != CameraType.GARAGE && PhotoFiles.Exists(car._carCacheImgID, type)) return;
        if (find(car._carCacheImgID, type) is { } photo) callBack?.Invoke(car._carCacheImgID, photo);
        else _task_list.Add(new(car, callBack, type));
    }

    /// <summary>Photos of other people's cars are read anew when they are wanted; those of the garage stay at hand.</summary>
    public void forgetOthers()
    {
        foreach (string key in _textureCache.Keys)
            if (!key.EndsWith($"_{CameraType.GARAGE}", StringComparison.Ordinal)) _textureCache.Remove(key);
    }

    static string keyOf(ulong id, CameraType type) => $"{id}_{type}";

    Sprite? find(ulong id, CameraType type)
    {
        string key = keyOf(id, type);
        if (_textureCache.TryGetValue(key, out var known)) return known;
        return loadFromFile(id, type) is { } picture ? _textureCache[key] = PhotoTool.getSprite(picture) : null;
    }

    public Texture? loadFromFile(ulong id, CameraType type) => PhotoFiles.Read(id, type);

    /// <summary>Photos that are still waited for; those that take too long count as done.</summary>
    public int getTaskPhotoCount() => _task_list.Count(static task => !task.TakesTooLong);

    /// <summary>Drops all that is not photographed yet; nobody is called back.</summary>
    public void clear() => _task_list.Clear();

    public void update()
    {
        tellLate();
        if (_timer > 0)
        {
            // Its model is read a frame ahead: one frame does not pay for both.
            if (--_timer == 0 && _task_list.Count > 0) _tool.prepare(_task_list[0]._info);
            return;
        }
        if (_task_list.Count == 0)
        {
            _timer = _cd_wait;
            return;
        }
        var task = _task_list[0];
        _task_list.RemoveAt(0);
        serve(task);
    }

    /// <summary>They still get their photo when its turn comes.</summary>
    void tellLate()
    {
        for (int i = 0; i < _task_list.Count; i++)
        {
            var task = _task_list[i];
            if (task.IsLate || !task.TakesTooLong) continue;
            task.IsLate = true;
            answer(task, plain(task._info));
        }
    }

    void serve(PhotoTask task)
    {
        ulong id = task._info._carCacheImgID;
        // Somebody else may have waited for the same.
        if (!_textureCache.TryGetValue(keyOf(id, task._type), out var photo))
        {
            photo = take(task, id);
            _timer = _cd_frame;
        }
        answer(task, photo ?? plain(task._info));
    }

    Sprite? take(PhotoTask task, ulong id)
    {
        try
        {
            if (_tool.getCarImage(task._info, task._type) is not { } picture) return null;
            save(picture, PhotoFiles.NameOf(id, task._type));
            return _textureCache[keyOf(id, task._type)] = PhotoTool.getSprite(picture);
        }
        catch (Exception e)
        {
            Log.Warning($"no photo of car {task._info._carID}: {e.Message}");
            return null;
        }
    }

    /// <summary>Packing and writing take longer than a frame: one after another, beside the game.</summary>
    void save(Texture picture, string file)
    {
        string place = PlayerFiles.PathOf(file);
        Writing = Writing.ContinueWith(_ => FileUtils.SaveDataToFile(picture.ToPng(), place), TaskScheduler.Default);
    }

    static void answer(PhotoTask task, Sprite? photo)
        => Loop.Guard("photo of a car", () => task._callBack?.Invoke(task._info._carCacheImgID, photo));

    /// <summary>The car as the catalogue shows it.</summary>
    static Sprite? plain(CarInfo car)
        => DaoManager.Instance._mountDao._playerls.TryGetValue(car._carID, out var row) ? Sprites.Find(row._productIcon) : null;
}
