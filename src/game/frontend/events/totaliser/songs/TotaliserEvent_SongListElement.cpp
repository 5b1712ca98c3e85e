#include "game/frontend/events/totaliser/songs/TotaliserEvent_SongListElement.h"

#include "engine/tween/Tweens.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/events/totaliser/LiveOpsTotaliserEventsFrontEnd.h"
#include "game/frontend/events/totaliser/songs/TotaliserEvent_RefreshSongsConfirmationDlg.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

using SongList = TotaliserEvent_SongListElement;

void SongList::OnInjected() {
  songs = {engineFactory.get(), itemPrefab};
  payToRefreshBtn->AddListener({this, [this] { runner->StartCoroutine(OfferRefresh()); }});
}

void SongList::Setup(logic::LiveOpsTotaliserEvent& event) {
  totaliserEvent = &event;
  RefreshElements();
}

void SongList::RefreshElements(bool paidToRefresh) {
  if (refreshTime) refreshTime->InitialiseWithDebugOffset(totaliserEvent->Data().nextRefreshTime());
  ShowRefreshPrice();
  if (paidToRefresh) noxAudio->PostEvent(refreshSongsAudio);
  songs.ResetIndex();
  if (!IsTotaliserComplete(*totaliserEvent))
    for (config::BeatmapTemplate* song : totaliserEvent->GetPlayableBeatmaps())
      if (song) songs.GetNext()->Setup(*totaliserEvent, *song, {this, [this] { RefreshElements(); }});
  songs.HideRemaining();
  if (paidToRefresh)
    for (const Ref<TotaliserEvent_SongElement>& song : songs.GetVisibleItems()) song->PlayRefreshed();
  UpdateToggles();
}

void SongList::ShowRefreshPrice() {
  payToRefreshBtn->Owner()->SetActive(LiveOpsTotaliserEventsFrontEnd::CanRefreshSongs(*totaliserEvent));
  if (!payToRefreshCost) return;
  if (totaliserEvent->FreeToRefreshSongs()) return payToRefreshCost->SetAsFree();
  payToRefreshCost->Initialise(logic::CurrencyAmounts::Create(
      *gameConfig->CommonCurrencies->HardCurrency(), totaliserEvent->PayToRefreshAllSongsCost()));
}

void SongList::UpdateToggles() {
  if (!state) return;
  const bool complete = IsTotaliserComplete(*totaliserEvent),
             any = songs.NumVisibleItems() > 0 || lastPlayedSongElement;
  state->SetStateActive("eventComplete", complete);
  state->SetStateActive("hasSongs", !complete && any);
  state->SetStateActive("noSongs", !complete && !any);
}

void SongList::AddLastPlayedSong(const config::BeatmapTemplate& beatmap) {
  if (!lastPlayedSongElement)
    lastPlayedSongElement = engineFactory->InstantiateFromPrefab(itemPrefab, itemPrefab->Placement()->Parent());
  lastPlayedSongElement->Owner()->SetActive(true);
  lastPlayedSongElement->Placement()->SetAsFirstSibling();
  lastPlayedSongElement->SetPlayedBeatmap(beatmap);
  UpdateToggles();
}

Task<> SongList::AnimateOutLastPlayedSong() {
  if (!lastPlayedSongElement) co_return;
  co_await ScaleTo(*lastPlayedSongElement->Placement(), {1, 0, 1}, Motion::kScreenOut.seconds)
      .Ease(Motion::kScreenOut.ease)
      .Wait();
  Destroy(std::exchange(lastPlayedSongElement, nullptr)->Owner());
  UpdateToggles();
}

Task<> SongList::OfferRefresh() {
  const auto dialog = co_await screenManager->GetScreen<TotaliserEvent_RefreshSongsConfirmationDlg>();
  if (!dialog) co_return;
  dialog->Setup(*totaliserEvent, {this, [this] { RefreshElements(/*paidToRefresh=*/true); }});
  dialog->Enter();
}

}  // namespace lumaro
