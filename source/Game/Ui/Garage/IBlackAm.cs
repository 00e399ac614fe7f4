namespace Overdrift.Game;

/// <summary>Tells the garage when its dark blink hides everything: then the camera may jump.</summary>
public interface IBlackAm
{
    void blackCallBack();
    void setDelete(GarageView.BlackAmHandler handler);
    void modCallBack();
    void setDelete(GarageView.ModBlackAmHandler handler);
    void modOutCallBack();
    void setModOutDelete(GarageView.ModModOutBlackAmHandler handler);
    void modModelItemCallBack();
    void setModModelItemDelete(GarageView.ModModelItemHandler handler);
}
