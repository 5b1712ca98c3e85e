#pragma once
#include "game/frontend/rewards/boxes/opening/BoxOpeningDialog.h"
#include "logic/RuleRecords.h"
#include "model/config/boxes.fwd.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

class GachaBoxOpener;

enum class SwitchToPlaySongOptionsType {
  SwitchToPlaySongScreen,
  SwitchToPlaySongScreenIfSongsRewarded,
  DontSwitchToPlayScreen
};

struct OpenRecordBoxSetup {
  Ptr<vantor::model::GachaBoxTO> GachaBox{};
  Ptr<config::BoxOpeningVisual> BoxOpeningVisual{};  // null: the box's own visual
  std::vector<Ptr<config::BeatmapTemplate>> Beatmaps{};
  SwitchToPlaySongOptionsType SwitchToPlaySongOptions = SwitchToPlaySongOptionsType::SwitchToPlaySongScreen;
  Callback<> OnRecordBoxWillTransitionOut{}, OnRecordBoxTransitionOutComplete{};
  PostOpenRecordBoxDestinationType PostOpenRecordBoxDestination = PostOpenRecordBoxDestinationType::Unknown;

  bool ShouldSwitchToPlaySongScreen() const;
};

// Opens one box of songs and shows the songs one after the other. It does not change the player's profile.
class OpenRecordBoxDialog final : public BoxOpeningDialog {
 public:
  void Setup(OpenRecordBoxSetup boxSetup);

 private:
  Task<> OpenBoxes() override;

  Inject<GachaBoxOpener> opener;

  OpenRecordBoxSetup setup;

 public:
  using Authored = Fields<BoxOpeningDialog>;
};

}  // namespace lumaro
