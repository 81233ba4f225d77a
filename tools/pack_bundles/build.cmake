# Bundles get a new version, and those that ship with the game are made anew, whenever a picture or a sound changes.
file(GLOB_RECURSE bundled CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/art/*.png ${CMAKE_SOURCE_DIR}/content/art/*.csv
     ${CMAKE_SOURCE_DIR}/content/bodies/textures/*.png ${CMAKE_SOURCE_DIR}/content/sounds/*.ogg)
add_custom_command(
  OUTPUT ${CMAKE_BINARY_DIR}/shipped_bundles
  COMMAND pack_bundles ${CMAKE_SOURCE_DIR}/content && ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/shipped_bundles
  DEPENDS pack_bundles ${bundled} COMMENT "Packing the pictures that ship with the game")
add_custom_target(shipped_bundles_made ALL DEPENDS ${CMAKE_BINARY_DIR}/shipped_bundles)
foreach(program long-scarf long-scarf-server game_tests server_tests)
  cmake_language(EVAL CODE "cmake_language(DEFER DIRECTORY ${CMAKE_SOURCE_DIR} CALL add_dependencies ${program} shipped_bundles_made)")
endforeach()
