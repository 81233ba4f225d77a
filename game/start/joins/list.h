// One line for each feature, in any order. Its function stands in the file of its name.
JOIN(Avatars)
JOIN(Dialogs)
JOIN(Scenes)
JOIN(Server)
JOIN(Session)
JOIN(Sounds)
JOIN(Teams)
JOIN(Title)
