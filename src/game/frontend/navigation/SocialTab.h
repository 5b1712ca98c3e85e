#pragma once

namespace lumaro {

enum class SocialTab { None, Social, Friends, News };  // the tabs of the social screen

}  // namespace lumaro
