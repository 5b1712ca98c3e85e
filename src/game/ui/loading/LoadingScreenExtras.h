#pragma once
#include "game/ui/loading/LoadingScreen.h"
#include "model/sharedlang.fwd.h"

// What loading screens show besides their bar.
namespace lumaro {

class LoadingScreenQuietExtra : public LoadingScreenUIExtra {  // for those who only act when it opens
 public:
  void AboutToClose(LoadingScreen&) override {}
  void CloseComplete(LoadingScreen&) override {}
  void SetVisibleState(LoadingScreenVisibleState) override {}
  using Authored = Fields<LoadingScreenUIExtra>;
};

// The song that is on its way. Without one its place is empty.
class LoadingScreenArtistElementUIExtra final : public LoadingScreenQuietExtra {
 public:
  void AboutToOpen(LoadingScreen& loadingScreen) override;

 private:
  Ref<Label> title, artist;

 public:
  using Authored = Fields<LoadingScreenQuietExtra, &LoadingScreenArtistElementUIExtra::title, &LoadingScreenArtistElementUIExtra::artist>;
};

// Something to know, another one each time: about the artist where there is something, else about the game.
class LoadingScreenLoadingTipsTextUIExtra final : public LoadingScreenQuietExtra {
 public:
  void AboutToOpen(LoadingScreen& loadingScreen) override;
  const sharedlang::Translation* GetLoadingScreenTipLoc(const LoadingScreenDataProvider& data) const;

 private:
  Ref<Label> loadingTipText;
  bool artistLoadingTipsEnabled = true, genericLoadingTipsEnabled = true;

 public:
  using Authored = Fields<LoadingScreenQuietExtra, &LoadingScreenLoadingTipsTextUIExtra::loadingTipText,
                          &LoadingScreenLoadingTipsTextUIExtra::artistLoadingTipsEnabled, &LoadingScreenLoadingTipsTextUIExtra::genericLoadingTipsEnabled>;
};

// Makes room for the privacy notice, which lies over the title.
class LoadingScreenGDPRUIExtra final : public LoadingScreenQuietExtra {
 public:
  void AboutToOpen(LoadingScreen&) override {}
  void SetVisibleState(LoadingScreenVisibleState visibleState) override;

 private:
  std::vector<Ref<SceneObject>> toHideDuringGDPR, toShowDuringGDPR;

 public:
  using Authored = Fields<LoadingScreenQuietExtra, &LoadingScreenGDPRUIExtra::toHideDuringGDPR, &LoadingScreenGDPRUIExtra::toShowDuringGDPR>;
};

}  // namespace lumaro
