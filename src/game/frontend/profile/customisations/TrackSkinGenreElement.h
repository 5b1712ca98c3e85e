#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "model/config/songs.fwd.h"

namespace lumaro {

class DynamicContextImage;
class GradientCore;

// The badge of a genre: its icon or a note, on its colour. Hidden if the genre is null. Template:
// Managed/profile/GenreBadge.
class TrackSkinGenreElement final : public UIElement {
 public:
  void Setup(const Ptr<config::SongGenreTemplate>& genre);

 private:
  Ref<Graphic> genreColourBanner;
  Ref<DynamicContextImage> genreIcon;
  Ref<Graphic> note;

 public:
  using Authored = Fields<UIElement, &TrackSkinGenreElement::genreColourBanner, &TrackSkinGenreElement::genreIcon,
                          &TrackSkinGenreElement::note>;
};

// The header above a genre's track skins: the genre's badge, and gradients in the genre's colour.
class ProfileScreenTrackSkinHeaderElement final : public UIElement {
 public:
  void SetGenre(const Ptr<config::SongGenreTemplate>& genre);  // null: the header for all songs

 private:
  Ref<TrackSkinGenreElement> genreIcon;
  std::vector<Ref<GradientCore>> genreTintsGradients;

 public:
  using Authored = Fields<UIElement, &ProfileScreenTrackSkinHeaderElement::genreIcon,
                          &ProfileScreenTrackSkinHeaderElement::genreTintsGradients>;
};

}  // namespace lumaro
