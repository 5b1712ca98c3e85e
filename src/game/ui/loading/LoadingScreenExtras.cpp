#include "game/ui/loading/LoadingScreenExtras.h"

#include <random>

#include "engine/ui/Label.h"
#include "game/startup/Config.h"
#include "game/text/Lang.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/songs.h"

namespace lumaro {

void LoadingScreenArtistElementUIExtra::AboutToOpen(LoadingScreen& loadingScreen) {
  const config::SongTemplate* song = loadingScreen.Data().Song();
  title->SetText(song ? Lang::Tran(song->SongTitleLoc()) : "");
  artist->SetText(song ? Lang::Tran(song->SongArtistLoc()) : "");
}

template <class T>
static T* AnyOf(const std::vector<T*>& choices) {
  static std::minstd_rand random(std::random_device{}());
  return choices.empty() ? nullptr : choices[random() % choices.size()];
}

const sharedlang::Translation* LoadingScreenLoadingTipsTextUIExtra::GetLoadingScreenTipLoc(const LoadingScreenDataProvider& data) const {
  const config::SongArtistTemplate* artist = data.Song() ? data.Song()->artist() : nullptr;
  if (artist && artistLoadingTipsEnabled)
    if (const sharedlang::Translation* tip = AnyOf(artist->trivia())) return tip;
  const auto& tips = Config::GameConfig().LoadingTips;
  return genericLoadingTipsEnabled && tips ? AnyOf(tips->TipsLoc()) : nullptr;
}

void LoadingScreenLoadingTipsTextUIExtra::AboutToOpen(LoadingScreen& loadingScreen) {
  const sharedlang::Translation* tip = GetLoadingScreenTipLoc(loadingScreen.Data());
  loadingTipText->Owner()->SetActive(tip);
  if (tip) loadingTipText->SetText(Lang::Tran(tip));
}

void LoadingScreenGDPRUIExtra::SetVisibleState(LoadingScreenVisibleState visibleState) {
  const bool isNotice = visibleState == LoadingScreenVisibleState::GDPR;
  for (const Ref<SceneObject>& object : toHideDuringGDPR) object->SetActive(!isNotice);
  for (const Ref<SceneObject>& object : toShowDuringGDPR) object->SetActive(isNotice);
}

}  // namespace lumaro
