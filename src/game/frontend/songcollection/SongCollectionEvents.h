#pragma once

namespace lumaro {

// On the event bus. Anybody may ask for the player's songs to be shown, and is told when they are.
struct ShowSongCollectionEvent {
  enum class Style { Toggle, WantsShow, WantsHide };
  Style Wish = Style::Toggle;
};
struct SongCollectionShown { bool Visible; };

}  // namespace lumaro
