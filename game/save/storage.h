#pragma once
// Where the game keeps its files, and how a file's values get there and back. All of it may be called from any thread.
//
//   Utility::EasySave("club.sav", [&](engine::Pack& to) { return to.Write(club), true; });
//   Utility::EasyLoad("club.sav", [&](engine::Pack& from) { return from.Read(club); });
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/pack.h"

namespace game::Utility {

// Each ends in "/": a file's path is the folder's with the name behind it.
std::string GetSaveBasePath();
std::string GetDocumentPath();    // what must not be lost
std::string GetCachePath();       // what can be fetched again
std::string GetTemporaryPath();
// Below the content folder: what ships with the game.
std::string GetLocalCommonAssetPath();
std::string GetLocalLanguageAssetPath(std::optional<int> language_id);   // none: nobody has logged in yet

// Writes a file's values, or reads them. False cancels a save and fails a load, as does an error.
using CallbackSaveLoad = std::function<bool(engine::Pack&)>;

// False leaves the file as it was: all of the old one or all of the new one is there, whatever happens meanwhile.
bool EasySave(const std::string& folder, const std::string& file, bool encrypt, const CallbackSaveLoad& write);
bool EasySave(const std::string& file, const CallbackSaveLoad& write);   // a document, not enciphered
// False for a missing file, one that is damaged or of another phrase, and when the callback says so.
bool EasyLoad(const std::string& folder, const std::string& file, bool decode, const CallbackSaveLoad& read);
bool EasyLoad(const std::string& file, const CallbackSaveLoad& read);
bool LoadMasterData(const std::string& folder, const std::string& file, bool decode, const CallbackSaveLoad& read);
// True also if there was no such file; false without its folder.
bool EasyDeleteFile(const std::string& folder, const std::string& file);
bool EasyDeleteFile(const std::string& file);

// A document that can't be read makes room for a new one, and stays beside it as "<file>.unread": somebody may mend it.
void PutAside(const std::string& file);

std::optional<std::string> LoadTextFile(const std::string& path);   // without a byte-order mark
std::string_view EraseUtfBom(std::string_view text);

// Where earlier versions of the game kept their documents; none unless set, once, at the start.
void SetLegacyDocumentPath(std::string folder);
// Takes a document over from there, unless the one here is newer. What can't be read or written stays where it is.
void MigrateDocument(const std::string& file, bool encrypted);

}  // namespace game::Utility
