namespace ContentBuild;

/// <summary>
/// One kind of content.
/// It looks at the sources and says which products they make; the builder makes those that are out of date.
/// </summary>
public interface IStep
{
    IEnumerable<Product> Plan(Source source);
}
