#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "model/config.fwd.h"

namespace lumaro {

class DynamicContextImage;
class GradientCore;

// The badge of a genre: its icon on its colour. Hidden without a genre. Template: Managed/profile/GenreBadge.
class TrackSkinGenreElement final : public UIElement {
 public:
  void Setup(const Ptr<config::SongGenreTemplate>& genre);

 private:
  Ref<Graphic> genreColourBanner;
  Ref<DynamicContextImage> genreIcon;

 public:
  using Authored = Fields<UIElement, &TrackSkinGenreElement::genreColourBanner, &TrackSkinGenreElement::genreIcon>;
};

// The header of a genre's track skins: the genre's badge, and gradients that take its colour.
class ProfileScreenTrackSkinHeaderElement final : public UIElement {
 public:
  void SetGenre(const Ptr<config::SongGenreTemplate>& genre);  // none: the header of all songs

 private:
  Ref<TrackSkinGenreElement> genreIcon;
  std::vector<Ref<GradientCore>> genreTintsGradients;

 public:
  using Authored = Fields<UIElement, &ProfileScreenTrackSkinHeaderElement::genreIcon,
                          &ProfileScreenTrackSkinHeaderElement::genreTintsGradients>;
};

}  // namespace lumaro
