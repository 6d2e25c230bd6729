namespace Solmira.Lab.Gallery;

/// <summary>A feature's pages. The gallery finds every class that implements this, so no list needs editing.</summary>
internal interface IGallerySection
{
    IEnumerable<GalleryPage> Pages();
}
