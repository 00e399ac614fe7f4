namespace Overdrift.Game;

/// <summary>Lets a car come into the picture bit by bit.</summary>
public sealed class CarFadeIn : Component
{
    MeshView[] m_mats = [];
    float[] m_org_alpha = [];

    /// <summary>Share of the whole car that is seen.</summary>
    public float alpha { get; set; } = 0.5f;

    public override void OnCreated()
    {
        m_mats = [.. Node.GetAll<MeshView>()];
        m_org_alpha = Array.ConvertAll(m_mats, static view => view.Opacity);
    }

    public void updateAlpha() => Show(alpha);
    public void restore() => Show(1);

    void Show(float share)
    {
        for (int i = 0; i < m_mats.Length; i++) m_mats[i].Opacity = m_org_alpha[i] * share;
    }
}
