#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro {

class DeluxeBeatmapsClient;
class Face;
class SongRow;
class UIButton;

// Shows the standard or the deluxe beatmap of a song: the player's result, or how to get it.
class SongTypeSelectElement final : public UIElement {
 public:
  enum class State { IsOwned, CanBeUnlockedWithMedal, CanBeUnlockedFromBox, ComingSoon, FeatureNotUnlockedYet };

  void SetOnTappedAudio(std::uint32_t audioEventId);                               // 0: the default sound
  void Setup(config::BeatmapTemplate* beatmap, bool deluxeType, bool isSelected);  // null: the song has no such beatmap
  // Returns a sentence, or an empty text if there is nothing to do.
  std::string HowToGetIt() const;
  Signal<config::BeatmapTemplate*> Selected;  // dispatched only for beatmaps that the player owns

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
