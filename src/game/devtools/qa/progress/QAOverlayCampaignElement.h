#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "model/config/milestones.h"

namespace lumaro {

// Controls the campaign: goes to a venue, unlocks songs, and sets the number of played songs.
class QAOverlayCampaignElement final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;
  void Refresh() override;

 private:
  using Beatmaps = std::vector<Ptr<config::BeatmapTemplate>>;

  int GetBeatmapsPlayedCount() const;
  static std::string GetBeatmapName(const config::BeatmapTemplate& beatmap);
  void SetupUnownedBeatmaps();
  void SetupRanks();
  void HandleSetRankSelected();
  void HandleUnlockSongSelected();
  void HandleUnlockSongDeluxeSelected();
  void HandleSetBeatmapsPlayedCountSelected();
  void HandleSearchSong();
  void UnlockSong(const config::BeatmapTemplate& beatmap);

  Inject<logic::CampaignSongsSystem> campaignSongsSystem;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserCurrencies> userCurrencies;

  Ref<Dropdown> rankDropdown, songUnlockDropdown, songUnlockDropdownDeluxe;
  Ref<InputField> setBeatmapsPlayedCountInputField, searchInputField;
  Ref<Label> beatmapsPlayed;
  std::vector<Ptr<config::StarMilestoneTemplate>> Ranks;
  Beatmaps RegularBeatmaps, DeluxeBeatmaps;  // in the order of their lists

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
