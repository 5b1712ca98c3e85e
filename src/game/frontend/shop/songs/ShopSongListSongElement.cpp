#include "game/frontend/shop/songs/ShopSongListSongElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "logic/profile/UserBeatmaps.h"

namespace lumaro {

void ShopSongListSongElement::OnInjected() {
  previewButton->AddListener({this, [this] {
                                if (songListProvider) songListProvider->SongPreviewClicked(*beatmapTemplate);
                              }});
  auto toggleLike = [this] {
    if (songListProvider) songListProvider->LikeToggleClicked(*beatmapTemplate);
  };
  if (toggleLikeButton) toggleLikeButton->AddListener({this, toggleLike});
  AutoSignalDetach::Add(*songListChanged, {this, [this](ShopSongListChangedEvent) { UpdatePlayingState(); }}, *this);
  AutoSignalDetach::Get(*this).RemoveOnPoolSleep = false;  // a row of a list is injected only once
}

void ShopSongListSongElement::Setup(config::BeatmapTemplate& beatmap, Ref<IShopSongListElementProvider> provider,
                                    bool featured) {
  beatmapTemplate = &beatmap;
  songListProvider = std::move(provider);
  songInfo->Setup(beatmap);
  playingState->SetStateActive("Featured", featured);
  playingState->SetStateActive("Owned", userBeatmaps->IsOwned(&beatmap));
  MarkLiked(false);
  UpdatePlayingState();
}

void ShopSongListSongElement::MarkLiked(bool liked) { playingState->SetStateActive("Liked", liked); }

void ShopSongListSongElement::UpdatePlayingState() {
  playingState->SetStateActive(
      "Playing", songListProvider && songListProvider->GetCurrentBeatmapPlaying() == beatmapTemplate.get());
}

}  // namespace lumaro
