// Reads PNG and JPEG files: profile pictures, news, covers.
#include "core/testing/Fuzz.h"
#include "engine/render/ImageFile.h"
#include "engine/render/Texture2D.h"

using namespace engine;

void Prepare(FuzzSeeds& seeds) {
  const std::vector<std::uint32_t> pixels(24 * 16, 0x80ff8040);
  seeds.Add(EncodePng(pixels, 24, 16));
  for (const char* extension : {".png", ".jpg"})
    for (const std::string& path : ContentFiles("resources/Shipped", extension)) seeds.Add(ReadFile(path).value());
}

void Try(FuzzInput input) {
  ReadImageSize(input);
  const auto picture = Texture2D::Create(1, 1);
  if (!picture->Load(input)) return;
  picture->Sample(0.5f, 0.5f);
  if (picture->Width() * picture->Height() < 256 * 256) picture->Compress(/*highQuality=*/true);
}
