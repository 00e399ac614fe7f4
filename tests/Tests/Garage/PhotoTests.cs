/*
 * Checks how car photos are queued, spread over frames, kept on disk and in memory, and replaced
 * by a catalogue picture when none can be taken. The tests ask CarImagePool for a car's sprite,
 * often through Ask, which drives the game loop until the callback has delivered one. Drawing ends
 * at Studio, installed as Camera.Painter, and its Taken count tells a newly drawn photo from a
 * kept one. The pool writes files through its Writing task, so tests wait for that before they
 * look at or damage a file.
 */
namespace Overdrift.Tests;

/// <summary>Photos of cars: taken once, kept, and never in anybody's way.</summary>
public sealed class PhotoTests : LoadedGame
{
    /// <summary>Stands for the window: each photo is one plain colour.</summary>
    sealed class Studio : IPainter
    {
        /// <summary>
        /// Raised before the exception is thrown, so failed attempts count too. Tests set it to
        /// zero to count from a given moment.
        /// </summary>
        public int Taken;
        public bool IsBroken;

        public void Draw(Camera camera)
        {
            Taken++;
            if (IsBroken) throw new InvalidOperationException("no memory for a picture");
            camera.Target!.Drawn = true;
        }

        public void TakeBlurred(Action<Texture?> ready, bool withInterface) => ready(null);
        /// <summary>
        /// Four bytes for each pixel: a target of 256 by 128 gets 131072 bytes, all zero.
        /// </summary>
        public void ReadBack(RenderTarget target) => target.Change(new byte[target.Width * target.Height * 4]);
    }

    readonly Studio studio = new();

    public PhotoTests() => Camera.Painter = studio;

    /// <summary>
    /// The order matters: the write still under way has to end before the base class tears the game
    /// down.
    /// </summary>
    public override void Dispose()
    {
        Camera.Painter = null;
        Patience.Until(() => photos.Writing.IsCompleted);
        base.Dispose();
    }

    static CarImagePool photos => CarImagePool.Instance;
    static CarInfo Look(short id) => Rules._mountBiz.getCarInfoByID(id);
    static string FileOf(short id) => PlayerFiles.PathOf($"carImg/garageCar_{Look(id)._carCacheImgID}.png");

    /// <summary>
    /// Runs one frame at a time, 40 at most, and stops as soon as a sprite arrives. Null means that
    /// nothing came in that time.
    /// </summary>
    static Sprite? Ask(short id, CameraType type = CameraType.GARAGE)
    {
        Sprite? got = null;
        photos.getCarImage(Look(id), (_, photo) => got = photo, type);
        for (int i = 0; got == null && i < 40; i++) Loop.Run(1);
        return got;
    }

    [Fact]
    public void One_at_a_time_with_frames_between_them()
    {
        var order = new List<short>();
        var frames = new List<long>();
        // Car 2 is asked for twice, which makes four tasks but three drawings. The pause follows a
        // drawing: 11 frames after cars 2 and 0, but only one after the repeated car 2.
        foreach (short id in new short[] { 2, 0, 2, 1 }) photos.getCarImage(Look(id), (_, _) => { order.Add(id); frames.Add(Clock.FrameCount); }, CameraType.GARAGE);
        Assert.Equal(4, photos.getTaskPhotoCount());
        Loop.Run(50);
        Assert.Equal([2, 0, 2, 1], order);
        // The second one of the same look costs nothing.
        Assert.Equal([0, 11, 22, 23], frames.Select(frame => frame - frames[0]));
        Assert.Equal((3, 0), (studio.Taken, photos.getTaskPhotoCount()));

        photos.getCarImage(Look(4), (_, _) => order.Add(4), CameraType.GARAGE);
        // Drops the waiting task along with its callback, so the list of answers stays at four.
        photos.clear();
        Loop.Run(30);
        Assert.Equal((4, 0), (order.Count, photos.getTaskPhotoCount()));
    }

    [Fact]
    public void They_stay_between_runs_until_they_are_damaged_or_a_car_changes()
    {
        Ask(1);
        Patience.Until(() => photos.Writing.IsCompleted);
        Assert.True(File.Exists(FileOf(1)));
        void ComeBack(Action? meddle = null)
        {
            Restart(meddle);
            studio.Taken = 0;
        }

        ComeBack();
        Sprite? got = null;
        // No frame is run before the check, so a kept photo has to be handed over within this
        // call.
        photos.getCarImage(Look(1), (_, photo) => got = photo, CameraType.GARAGE);
        Assert.Equal((314, 0), (got!.Page.Width % 314 == 0 ? 314 : 0, studio.Taken));

        // Three bytes are no picture: the car has to be drawn again and the file replaced by a
        // longer one.
        ComeBack(() => File.WriteAllBytes(FileOf(1), [1, 2, 3]));
        Assert.NotNull(Ask(1));
        Assert.Equal(1, studio.Taken);
        Patience.Until(() => photos.Writing.IsCompleted);
        Assert.InRange(new FileInfo(FileOf(1)).Length, 50, 1_000_000);

        // The photo itself is intact here; other contents in this file are enough to make it
        // outdated.
        ComeBack(() => File.WriteAllText(PlayerFiles.PathOf("carImg/made-from.txt"), "other cars"));
        Ask(1);
        Assert.Equal(1, studio.Taken);
    }

    [Fact]
    public void Whoever_cannot_have_one_gets_the_picture_of_the_catalogue()
    {
        studio.IsBroken = true;
        Assert.Equal("car-embra", Ask(5)!.Name);
        Camera.Painter = null;
        Assert.Equal("car-embra", Ask(5, CameraType.TOP)!.Name);
        Camera.Painter = studio;
        studio.IsBroken = false;
        Assert.Equal("Loading photo", Ask(5, CameraType.Loading)!.Name);
    }

    [Fact]
    public void One_camera_takes_them_for_lists_and_for_the_garage()
    {
        var tool = new CarImageTool();
        var (small, large) = (tool.getViewImage(Look(1))!, tool.getGarageImage(Look(1))!);
        Assert.Equal((256, 128, $"view_{Look(1)._carCacheImgID}"), (small.Width, small.Height, small.Name));
        Assert.Equal((512, 256, $"garage_{Look(1)._carCacheImgID}"), (large.Width, large.Height, large.Name));
        Assert.NotNull(Scenes.Find("PhotoCamera"));
        tool.Destory();
        Loop.Run(1);
        Assert.Null(Scenes.Find("PhotoCamera"));
    }

    [Fact]
    public void Every_car_is_photographed_for_the_garage_with_the_parts_it_has()
    {
        var hall = new MainSceneManager();
        hall.carImage();
        int cars = Tables._mountDao._playerls.Count;
        Assert.Equal(cars, photos.getTaskPhotoCount());
        // Eleven frames for each car, as measured in the first test, and six to spare: nine cars
        // get 105.
        Loop.Run(11 * cars + 6);
        Assert.Equal((0, cars), (photos.getTaskPhotoCount(), studio.Taken));
        hall.carImage();
        Assert.Equal(0, photos.getTaskPhotoCount());
    }

    [Fact]
    public void After_a_race_only_those_of_the_garage_are_still_at_hand()
    {
        Ask(1);
        Ask(1, CameraType.TOP);
        Patience.Until(() => photos.Writing.IsCompleted);
        // Without the files, a photo that comes back undrawn can only have been kept in memory.
        foreach (string file in Directory.GetFiles(PlayerFiles.PathOf("carImg"), "*.png")) File.Delete(file);
        studio.Taken = 0;
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);
        Loop.Run(3);
        Ask(1);
        Assert.Equal(0, studio.Taken);
        Ask(1, CameraType.TOP);
        Assert.Equal(1, studio.Taken);
    }
}
