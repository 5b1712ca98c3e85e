// Opens downloaded bundles and loads all that they contain.
#include "core/testing/Fuzz.h"
#include "engine/assets/Pack.h"

using namespace engine;

void Prepare(FuzzSeeds& seeds) {
  for (const char* folder : {"../served/bundles", "streaming"})
    for (const std::string& path : ContentFiles(folder, ".bundle")) seeds.Add(ReadFile(path).value());
}

void Try(FuzzInput input) {
  constexpr std::size_t kEnough = 64 << 20;
  std::string error;
  const auto pack = Pack::Read(input, error);
  if (!pack) return;
  std::size_t loaded = 0;
  for (const PackEntry& entry : pack->Entries()) {
    pack->Find(entry.name);
    pack->Uncompressed(entry);
    loaded += entry.size;
    if (loaded > kEnough) break;
    pack->Load(entry);
  }
}
