// Reads the screens and other assets of a downloaded bundle. The first byte chooses the kind.
#include "core/testing/Fuzz.h"
#include "engine/assets/AssetReader.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Pack.h"
#include "engine/assets/Resources.h"
#include "engine/assets/SceneManager.h"
#include "game/GameComponents.h"

using namespace lumaro;

// A position in this list is part of the input format. AddAssetsOf writes it times three as the
// first byte, and Try divides it by three again: ".clip" at position 2 becomes 6, where 6 % 3 is 0
// and 6 / 3 is 2. Reordering the list changes what saved inputs mean.
static constexpr std::string_view kAssets[] = {".atlas", ".sprite", ".clip", ".asset", ".png"};

static void AddAssetsOf(const std::string& bundle, FuzzSeeds& seeds) {
  std::string error;
  const auto pack = Pack::Read(ReadFile(bundle).value(), error);
  // A bundle that is no readable pack adds no seeds, whereas a missing template pack stops Prepare
  // with an error.
  if (!pack) return;
  for (const PackEntry& entry : pack->Entries())
    for (std::size_t kind = 0; kind < std::size(kAssets); ++kind)
      if (entry.name.ends_with(kAssets[kind])) seeds.Add(static_cast<std::uint8_t>(kind * 3), pack->Load(entry));
}

void Prepare(FuzzSeeds& seeds) {
  RegisterGameComponents();
  Resources::AddFolder(BuiltContent() + "/resources");
  std::string error;
  const auto templates = Pack::Open(BuiltContent() + "/resources/Templates.pack", error);
  if (!templates) throw Error(error);
  // Takes one entry in twelve. The first byte 1 is not a multiple of three, so Try reads these as
  // templates.
  for (std::size_t i = 0; i < templates->Entries().size(); i += 12)
    seeds.Add(1, templates->Load(templates->Entries()[i]));
  for (const std::string& path : ContentFiles("../served/bundles", ".bundle")) AddAssetsOf(path, seeds);
}

void Try(FuzzInput input) {
  if (input.empty()) return;
  const Bytes rest(input.begin() + 1, input.end());
  if (input[0] % 3 == 0) {
    ReadAsset(rest, "fuzzed", std::string(kAssets[input[0] / 3 % std::size(kAssets)]));
    return;
  }
  std::vector<TemplateProblem> problems;
  // Read may return null for bad input. Otherwise the object is destroyed at once, so that objects
  // do not pile up from input to input.
  if (SceneObject* object = ObjectTemplate::Read(TextOf(rest), "fuzzed", problems)) DestroyImmediate(object);
}
