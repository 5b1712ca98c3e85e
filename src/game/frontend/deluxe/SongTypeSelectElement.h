#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {

class DeluxeBeatmapsClient;
class Face;
class SongRow;
class UIButton;

// One of a song's two charts: how the player has done on it, or what still stands between him and it.
class SongTypeSelectElement final : public UIElement {
 public:
  enum class State { IsOwned, CanBeUnlockedWithMedal, CanBeUnlockedFromBox, ComingSoon, FeatureNotUnlockedYet };

  void SetOnTappedAudio(std::uint32_t audioEventId);                               // 0: the usual sound
  void Setup(config::BeatmapTemplate* beatmap, bool deluxeType, bool isSelected);  // none: the song has no such chart
  // a sentence; empty when there is nothing to do
  std::string HowToGetIt() const;
  Signal<config::BeatmapTemplate*> Selected;  // only one that is owned

  void OnInjected() override;

 private:
  State CurrentState() const;
  std::string ShortStatus() const;

  Inject<DeluxeBeatmapsClient> deluxeTexts;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Ref<Face> face;
  Ref<SongRow> row;
  Ref<UIButton> selectButton;
  Ptr<config::BeatmapTemplate> beatmap;

 public:
  using Authored = Fields<Component, &SongTypeSelectElement::face, &SongTypeSelectElement::row,
                          &SongTypeSelectElement::selectButton>;
};

}  // namespace lumaro
