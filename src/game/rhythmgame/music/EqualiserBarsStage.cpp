#include "art/SongArt.h"
#include "game/rhythmgame/music/AudioEqualizerElement.h"
#include "game/rhythmgame/music/MeshSplineEqualizerCore.h"
#include "game/rhythmgame/music/MusicFeature.h"
#include "game/ui/images/ImagesFeature.h"
#include "game/ui/shapes/EqualizerCore.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

static const AddStage bars("equaliser bars", [](Stage& stage) {
  ProvideSongArt();
  ImagesFeature::RegisterTypes();
  MusicFeature::RegisterTypes();
  SceneObject& page = ShowWidgets(stage, R"({"name": "Room", "rect": {}, "children": [
      {"name": "Frame", "use": "Managed/song/EqualiserFrame"},
      {"name": "Ring", "use": "Managed/song/EqualiserRing"},
      {"name": "Row", "use": "Managed/song/EqualiserRow", "rect": {"anchoredPosition": [0, -560, 0]}},
      {"name": "Few", "use": "Managed/song/EqualiserRow", "rect": {"anchoredPosition": [0, 560, 0]}, "set": {"AudioEqualizerElement": {
        "numVisualSamples": 8, "numClonedSamples": 1, "numLowSamples": 1, "lowSamplePercentage": 50, "sampleNoisePercentage": 0,
        "makeSymmetrical": false, "barRotationStartOffset": 1}}}]})");
  auto *ring = PartOf<AudioEqualizerElement>(page, "Ring"), *row = PartOf<AudioEqualizerElement>(page, "Row");
  auto* few = PartOf<AudioEqualizerElement>(page, "Few");
  auto* frame = PartOf<MeshSplineEqualizerCore>(page, "Frame");
  auto shows = [](AudioEqualizerElement* element) { return element->GetComponent<EqualizerCore>()->Samples(); };

  stage.Wait(0.1f);
  stage.Step("music", [=] {
    std::vector<float> tones;
    for (float tone = 0; tone < 24; ++tone) tones.push_back((1 - tone / 30) * (0.7f + 0.3f * std::cos(tone)));
    ring->MusicEQChanged(tones);
    row->MusicEQChanged(tones);
    frame->MusicEQChanged(tones);
    few->MusicEQChanged(std::vector{1.0f, 0.25f});
  });
  stage.Expect("the ring is its own mirror image", [=] {
    return shows(ring)[0] > 0 && std::equal(shows(ring).begin(), shows(ring).end(), shows(ring).rbegin());
  });
  stage.Expect("two tones go there and back, each with a lower copy", [=] {
    return std::ranges::equal(shows(few), std::vector{0.5f, 0.5f, 1.0f, 0.125f, 0.25f, 0.25f, 0.125f, 1.0f});
  });
  stage.Step("silence", [=] { ring->Clear(); });
  stage.Expect("its bars lie down", [=] { return std::ranges::max(shows(ring)) == 0; });
});

}  // namespace lumaro
