#pragma once

namespace lumaro {

enum class CustomisationsScreenTab { Invalid, Skins, Avatars, Banners, Emotes };

}  // namespace lumaro
