#pragma once

namespace lumaro {

// Who fetches, keeps and hands out assets. Those of the app outlive a session; the others know what its player has.
void BindBootstrapAssetServices(DiContainer& bootstrap);  // pictures of web servers: the title may show one
void BindAppAssetServices(DiContainer& app);
void BindSessionAssetServices(DiContainer& session);

}  // namespace lumaro
