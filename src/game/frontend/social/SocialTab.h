#pragma once

namespace lumaro {

enum class SocialTab { None, Social, Friends, News };  // of the friends' screen

}  // namespace lumaro
