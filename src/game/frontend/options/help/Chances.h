#pragma once

namespace lumaro {

class SwayLangTranslator;

// Fills the chances of boxes and of the prize wheel into a text, as the content has them now.
void BindChances(SwayLangTranslator& text);

}  // namespace lumaro
