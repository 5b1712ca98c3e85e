#pragma once
#include <string>
#include <string_view>

namespace core {

// Blanks out what opens an account or pays with it, known by its name: "vorla":"***"   sessionTicket=***
void HideSecrets(std::string& text);
bool IsSecretName(std::string_view name);

}  // namespace core
