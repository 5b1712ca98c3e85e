#include "game/componentlibrary/menus/EmojiAutoLoader.h"

#include "game/assets/emoji/StreamableEmoji.h"
#include "game/services/social/SocialNames.h"
#include "model/liveopsemojiconfig.h"

namespace lumaro {

void EmojiAutoLoader::Load() {
  if (LiveOpsEmojiTemplate* emoji = emojiConfig->LiveOpsEmojis.ById(emojiToLoad)) streamableEmoji->Setup(emoji);
}

void EmojiAutoLoader::OnDisabled() { streamableEmoji->Cleanup(); }

}  // namespace lumaro
