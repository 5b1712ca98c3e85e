#pragma once

namespace lumaro {

enum class ScreenLayer { Dialog, Top, HUD, Bottom, Debug };  // of the canvas

}  // namespace lumaro
