#pragma once

namespace lumaro {

void RegisterResultsComponents();  // the results of songs, the offer to continue, and grades wherever they are shown

}  // namespace lumaro
