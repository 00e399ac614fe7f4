namespace Overdrift.Gallery;

static class Program
{
    static int Main(string[] words)
    {
        if (words is ["--bench", .. var names]) return Measures.Run(names);
        if (words is ["--races", .. var which]) return Season.Run(which);
        if (words is ["--contacts", .. var stretches]) return Contacts.Run(stretches);
        if (words is ["--company", .. var crowd]) return Company.Run(crowd);
        if (words is ["--pressed", .. var luck]) return PressedCareer.Run(luck);
        if (words is ["--ladder", .. var matches]) return LadderSeason.Run(matches);
        if (words is ["--careers", .. var how]) return Careers.Run(how is ["driven"]);
        if (words is ["--ratings", .. var stages]) return StageRatings.Run(stages);
        if (words is ["--rivals", var table, .. var tuned]) return Rivals.Tune(table, tuned);
        if (words is ["--ghosts", var content]) return Examiners.Record(content);
        if (words is ["--licences", .. var tries]) return Licences.Run(tries);
        TemplateReader.AddComponents(typeof(JumpBoard).Assembly);
        var stage = new Stage();
        foreach (var scene in GalleryScene.All) stage.Add(scene.Name, scene.Build);
        foreach (string screen in TemplateScreens.All) stage.Add(screen, () => TemplateScreens.Show(screen));
        stage.Add(ScenesPage.Name, () => ScenesPage.Build(stage));
        return Host.Run(words, stage);
    }
}
