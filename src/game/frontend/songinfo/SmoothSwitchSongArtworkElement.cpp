/*
 * Cross-fades between two covers. LoadNext() fills the one whose turn it is, OnLoaded() calls
 * Switch() unless this is a preload, and Switch() fades and passes the turn to the other.
 */
#include "game/frontend/songinfo/SmoothSwitchSongArtworkElement.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ui/images/SongArtworkElement.h"
#include "model/config/songs.h"

namespace lumaro {

void SmoothSwitchSongArtworkElement::OnCreated() {
  artworkACanvasGroup->SetAlpha(0);
  artworkBCanvasGroup->SetAlpha(0);
}

void SmoothSwitchSongArtworkElement::Setup(const Ptr<config::SongTemplate>& song) {
  if (Preloading() && song == preloadedSong) return Switch();
  // Must be cleared before loading, or OnLoaded() would take this for a preload and not switch.
  preloadedSong = nullptr;
  LoadNext(song);
}

void SmoothSwitchSongArtworkElement::Preload(const Ptr<config::SongTemplate>& song) {
  preloadedSong = song;
  LoadNext(song);
}

void SmoothSwitchSongArtworkElement::LoadNext(const Ptr<config::SongTemplate>& song) {
  SongArtworkElement& next = *(nextIsArtworkA ? artworkA : artworkB);
  next.CleanupArtwork();
  next.Setup(song, {this, &Self::OnLoaded});
}

void SmoothSwitchSongArtworkElement::OnLoaded() {
  if (!Preloading()) Switch();
}

void SmoothSwitchSongArtworkElement::Switch() {
  CanvasGroup& next = *(nextIsArtworkA ? artworkACanvasGroup : artworkBCanvasGroup);
  CanvasGroup& current = *(nextIsArtworkA ? artworkBCanvasGroup : artworkACanvasGroup);
  // Fades from an earlier switch would otherwise go on changing the same alphas.
  Tweens::KillAll(&next);
  Tweens::KillAll(&current);
  if (fadeInSecs > 0) {
    // The new cover waits only if an old one is visible: with the defaults 0.1 s out, then 0.2 s
    // in.
    FadeTo(next, 1, fadeInSecs).Delay(current.Alpha() > 0 ? fadeOutSecs : 0);
    FadeTo(current, 0, fadeOutSecs);
  } else {
    next.SetAlpha(1);
    current.SetAlpha(0);
  }
  preloadedSong = nullptr;
  nextIsArtworkA = !nextIsArtworkA;
}

}  // namespace lumaro
