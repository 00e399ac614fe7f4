/*
 * Plays animators on small trees built from XML and checks what their states do to positions,
 * activity and a component's property. Loop.Run advances at sixty frames a second, so the frame
 * counts stand for times within the states, and Bar gives one of the moves a property to write.
 * The second test steps with Loop.Frame alone and stops at the frame in which a routine has
 * created its tree.
 */
using System.Numerics;
using System.Xml.Linq;

namespace Overdrift.Tests;

public class AnimatorTests : Fresh
{
    sealed class Bar : Component { public float Fill { get; set; } }

    [Fact]
    public void States_move_the_tree_raise_events_and_follow_each_other()
    {
        // Makes Bar known to the reader before Create meets its tag in the template.
        TemplateReader.AddComponents(typeof(Bar).Assembly);
        var root = new Template("Panel", XDocument.Parse("""
            <node>
              <Animator first="In">
                <state name="In" length="0.5" next="Idle">
                  <move node="Go" property="offset" from="0 -40 0" to="0 0 0" />
                  <move node="Go" property="Bar.fill" keys="0 0; 0.25 1" />
                  <event at="0.2" name="tick" />
                </state>
                <state name="Idle" length="1" loop="true"><event at="0.5" name="beat" /></state>
                <state name="Off"><move node="Go" property="active" to="false" /></state>
              </Animator>
              <node name="Go" position="10 20 0"><Bar/></node>
            </node>
            """, LoadOptions.SetLineInfo).Root!).Create();
        var (animator, go) = (root.Get<Animator>()!, root.Find("Go")!);
        var heard = new List<string>();
        animator.Reached += heard.Add;
        Loop.Run(15);   // a quarter of a second
        // Half of the 0.5 s has passed, so the offset stands at -20 and is added to the template's
        // height: 20 - 20 = 0.
        Assert.Equal(0, Vector3.Distance(new(10, 0, 0), go.LocalPosition), 3);
        Assert.Equal(1, go.Get<Bar>()!.Fill, 3);
        Loop.Run(20);
        Assert.True(animator.IsIn("Idle"));
        Assert.Equal(new Vector3(10, 20, 0), go.LocalPosition);
        Loop.Run(120);
        // 155 frames are 2.58 s, of which some 2.08 belong to Idle: its beats fall at 0.5 and 1.5,
        // and Progress runs past 1 as the loop repeats.
        Assert.Equal(["tick", "beat", "beat"], heard);
        Assert.True(animator.Progress > 1);
        animator.Play("Off");
        Assert.False(go.Active);
        Loop.Run(1);
        go.Active = true;
        Loop.Run(2);
        Assert.True(go.Active);   // a state that has ended holds nothing
    }

    [Fact]
    public void What_opens_in_the_midst_of_a_frame_is_not_drawn_before_it_moves()
    {
        var template = new Template("Screen", XDocument.Parse("""
            <node><Animator first="In"><state name="In" length="0.5"><move property="offset" from="0 -40 0" to="0 0 0" /></state></Animator></node>
            """, LoadOptions.SetLineInfo).Root!);
        Node? screen = null;
        IEnumerator<object?> Open()
        {
            yield return null;
            screen = template.Create();
        }
        // The move names no node and so acts on the animator's own. Its first pose must be in
        // place by the end of the frame that made the screen.
        new Node("Opener").Add<Bar>().StartRoutine(Open());
        while (screen == null) Loop.Frame();
        Assert.Equal(-40, screen.LocalPosition.Y, 3);
    }
}
