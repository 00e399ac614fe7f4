namespace Overdrift.Game;

public sealed class PlayerInfoResponse() : ResponseMessage<msg_player_data_rep>(MsgCode.S2C_MSG_PLAYER_INFO)
{
    public override bool update()
    {
        EntityManager.Instance._roomEntity.baseInfo = _msg.base_data;
        return false;
    }
}

/// <summary>The account's coins have changed; the wallet is another.</summary>
public sealed class PlayerDiamondsResponse() : ResponseMessage<msg_update_acc_value>(MsgCode.S2C_MSG_UPDATE_ACC_VALUE);
