#pragma once
#include <string>

namespace core {

// Blanks out what opens an account or pays with it, known by its name: "vorla":"***"   sessionTicket=***
void HideSecrets(std::string& text);

}  // namespace core
