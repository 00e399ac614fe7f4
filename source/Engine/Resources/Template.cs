using System.Xml.Linq;

namespace Overdrift.Engine;

/// <summary>
/// A node tree written as XML. Lower-case <c>node</c> elements are nodes, capitalised elements are components,
/// attributes are their properties:
/// <code>
/// &lt;node name="Go" extends="UI/Button" position="0 40 0" layer="5"&gt;
///   &lt;Image sprite="btn-1" /&gt;
///   &lt;node name="Text"&gt;&lt;Text text="出发" size="40" /&gt;&lt;/node&gt;
/// &lt;/node&gt;
/// </code>
/// A node that extends another template starts as a copy of it; children and components that it names again
/// change what is there, new ones are added.
/// </summary>
public sealed class Template
{
    readonly Action<Node> build;
    readonly string name;

    /// <summary>A template made by code, such as one that a model file stands for.</summary>
    public Template(string path, Action<Node> build) => (name, this.build) = (path[(path.LastIndexOf('/') + 1)..], build);

    public Template(string path, XElement root) : this(path, node => TemplateReader.Fill(node, root)) { }

    public Node Create(Node? parent = null)
    {
        var node = new Node(name, parent);
        build(node);
        return node;
    }

    /// <summary>Adds everything the template has to a node that exists.</summary>
    public void AddTo(Node node) => build(node);
}
