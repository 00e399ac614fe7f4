namespace Overdrift.Game;

/// <summary>Sorts the sounds into those heard everywhere and those that a car carries.</summary>
public sealed class SoundDao
{
    const byte CarSound = 1;

    public void loadDataFromQv()
    {
        foreach (var row in TableFile.Load<SoundTemData>("Sound/Sound_data.qv"))
        {
            var sound = new SoundData(row._soundId, row._soundPath, row._isLoop, row._volume);
            if (row._isCarSound == CarSound) SoundData.addCarSound(sound);
            else SoundData.addUISound(sound);
        }
    }
}
