#pragma once
// What the save says of the downloads is written down beside them as well: see SaveDataManager::Save.

namespace game {

// After a damaged save: which versions are here, in which language and quality. What isn't known stays as it is.
void RecallDownloads();

}  // namespace game
