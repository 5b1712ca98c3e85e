#include "game/frontend/rewards/availability/SongAvailabilityDialog.h"

#include "engine/ui/LayoutElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/text/SwayLang.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/SongRemovalSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "model/config/common.h"
#include "model/config/game.h"

namespace lumaro {

void SongsDisabled_SongListFiller::Setup(const std::vector<config::BeatmapTemplate*>& beatmaps) {
  constexpr float kRowPitch = space::kRow + 20, kMostRowsInView = 3.5f;
  for (const Ref<SongInfoElement>& entry : std::exchange(entries, {})) Destroy(entry->Owner());
  for (const config::BeatmapTemplate* beatmap : beatmaps) {
    if (!beatmap || !beatmap->Song()) continue;
    SongInfoElement* row =
        engineFactory->InstantiateFromPrefab(songListItemPrefab, songListItemPrefab->Placement()->Parent());
    const auto* ban = beatmap->Song()->banGroup();
    row->Owner()->SetActive(true);
    row->Setup(*beatmap, /*hideCoverArt=*/ban && ban->hideCoverArt);
    entries.push_back(row);
  }
  window->preferredHeight = kRowPitch * std::min(static_cast<float>(entries.size()), kMostRowsInView);
}

void SongAvailabilityDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, button);
}

RectTransform& SongAvailabilityDialog::ButtonPlace() const { return *As<RectTransform>(button->Placement()); }

void SongRemovedDialog::Setup(const logic::SongRemovedTransactionStep& step) {
  const auto& box = gameConfig->Config->SongRemovalGachaBoxReward;
  const bool hasSongReward = box && gachaBoxes->IsGachaBoxRewardValid(*box);
  Logger::InfoCh("SongRemoval", "Showing SongRemovedDialog - songInfoAvailable:", step.Beatmap() != nullptr,
                 ", hasSongReward:", hasSongReward);
  songListFiller->Setup({step.Beatmap()});
  face->SetDetail(Lang::Tran(hasSongReward ? "songremoveddialog-song-reward" : "songremoveddialog-other-reward"));
}

void SongsDisabledDialog::Setup(const logic::SongsDisabledTransactionStep& step) {
  const TimeSpan unlimited =
      songRemoval->GetUnlimitedPlayTimeSpanForDisabledSongsCount(static_cast<int>(step.BeatmapIds().size()));
  songListFiller->Setup(step.Beatmaps());
  if (unlimited <= TimeSpan()) return face->SetDetail(Lang::Tran("songdisableddialog-other-reward"));
  const std::string duration = TimeElement::GenerateTextForTimeSpan(unlimited).ToString();
  face->SetDetail(
      SwayLang::GetTranslator("songdisableddialog-unlimitedplay").Bind("UnlimitedPlayDuration", duration).ToString());
}

void SongsEnabledDialog::Setup(const logic::SongsReenabledTransactionStep& step) {
  songListFiller->Setup(step.Beatmaps());
  face->SetDetail(Lang::Tran("songenableddialog-description"));
}

}  // namespace lumaro
