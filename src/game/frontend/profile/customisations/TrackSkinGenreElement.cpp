#include "game/frontend/profile/customisations/TrackSkinGenreElement.h"

#include "engine/ui/Graphic.h"
#include "game/config/values/Colours.h"
#include "game/config/values/Gradients.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/shapes/GradientCore.h"
#include "model/config/songs.h"

namespace lumaro {

void TrackSkinGenreElement::Setup(const Ptr<config::SongGenreTemplate>& genre) {
  Owner()->SetActive(bool(genre));
  if (!genre) return;
  genreColourBanner->SetTint(GetColorFromHexString(genre->colour));
  note->Owner()->SetActive(!genre->icon());
  if (genre->icon()) genreIcon->SetImage({.imageAsset = genre->icon()});
  else genreIcon->Clear();
}

void ProfileScreenTrackSkinHeaderElement::SetGenre(const Ptr<config::SongGenreTemplate>& genre) {
  genreIcon->Setup(genre);
  for (const Ref<GradientCore>& gradient : genreTintsGradients) {
    gradient->Owner()->SetActive(bool(genre));
    if (genre) gradient->SetGradient(TintGradient(gradient->CurrentGradient(), GetColorFromHexString(genre->colour)));
  }
}

}  // namespace lumaro
