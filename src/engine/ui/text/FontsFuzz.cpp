// Opens font files, which are shipped or belong to the device, and draws a text with them.
#include "core/testing/Fuzz.h"
#include "core/testing/TemporaryFiles.h"
#include "engine/ui/text/FontFace.h"

using namespace engine;

void Prepare(FuzzSeeds& seeds) {
  static TemporaryFiles files;
  for (const std::filesystem::path& font : std::filesystem::recursive_directory_iterator("/usr/share/fonts"))
    if (font.extension() == ".otf" || font.extension() == ".ttf") seeds.Add(ReadFile(font).value());
}

void Try(FuzzInput input) {
  const std::string path = AppFiles::Current().DataFolder() + "/font";
  WriteFile(path, input);
  const auto face = FontFace::Open(path);
  if (!face) return;
  std::vector<FontFace::Placed> glyphs;
  face->Shape(u"Aé0 ffi سلام", 0, 12, /*rightToLeft=*/false, glyphs);
  for (const FontFace::Placed& glyph : glyphs) face->Draw(glyph.glyph, 24, true);
}
