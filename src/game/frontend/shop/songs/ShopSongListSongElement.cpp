#include "game/frontend/shop/songs/ShopSongListSongElement.h"

#include "engine/ui/CanvasGroup.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/motion/AnimSequencer.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"

namespace lumaro {

void ShopSongListSongElement::OnInjected() {
  previewButton->AddListener({this, [this] {
                                if (songListProvider) songListProvider->SongPreviewClicked(*beatmapTemplate);
                              }});
  auto toggleLike = [this] {
    if (songListProvider) songListProvider->LikeToggleClicked(*beatmapTemplate);
    MarkLiked(false);
  };
  if (toggleLikeButton) toggleLikeButton->AddListener({this, toggleLike});
  AutoSignalDetach::Add(*songListChanged, {this, [this](ShopSongListChangedEvent) { UpdatePlayingState(); }}, *this);
  // Rows are injected only once, so the listeners must stay while the row is unused.
  AutoSignalDetach::Get(*this).RemoveOnPoolSleep = false;
}

void ShopSongListSongElement::Setup(config::BeatmapTemplate& beatmap, Ref<IShopSongListElementProvider> provider,
                                    bool featured) {
  beatmapTemplate = &beatmap;
  songListProvider = std::move(provider);
  songInfo->Setup(beatmap);
  playingState->SetStateActive("Featured", featured);
  playingState->SetStateActive("Owned", userBeatmaps->IsOwned(&beatmap));
  if (unlockIconAlpha) unlockIconAlpha->SetAlpha(1);
  if (toggleLikeButton)
    toggleLikeButton->Owner()->SetActive(
        songListProvider && songListProvider->CanLikeSongs() && !userBeatmaps->IsOwned(&beatmap));
  MarkLiked(false);
  UpdatePlayingState();
}

// Songs on the wishlist are always marked.
void ShopSongListSongElement::MarkLiked(bool liked) {
  playingState->SetStateActive("Liked", liked || likedBeatmapsSystem->IsLikedBeatmap(beatmapTemplate.get()));
}

void ShopSongListSongElement::PrepareForJustUnlockedAnimation() {
  if (unlockIconAlpha) unlockIconAlpha->SetAlpha(0);
}

Task<> ShopSongListSongElement::PlayJustUnlockedAniCoroutine() {
  if (justUnlockedAni) co_await justUnlockedAni->PlayCoroutine();
  if (unlockIconAlpha) unlockIconAlpha->SetAlpha(1);
}

void ShopSongListSongElement::UpdatePlayingState() {
  playingState->SetStateActive(
      "Playing", songListProvider && songListProvider->GetCurrentBeatmapPlaying() == beatmapTemplate.get());
}

}  // namespace lumaro
