# Tables register themselves: from an archive alone nobody would hear how the game reads them. Those of higher rooms, such as
# the career's, are read as the game does only by its tests.
target_sources(pack_tables PRIVATE "$<FILTER:$<TARGET_OBJECTS:rooms>,INCLUDE,/game/(data|models|team)/>")
target_link_libraries(pack_tables engine)

# The tables and texts that ship with the game are packed anew whenever one of them changes; also after a change of pictures,
# which gives bundles new versions in a table.
file(GLOB tables CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/tables/*.csv ${CMAKE_SOURCE_DIR}/content/texts/*.csv)
list(APPEND tables ${CMAKE_BINARY_DIR}/shipped_bundles)
add_custom_command(
  OUTPUT ${CMAKE_BINARY_DIR}/shipped_tables
  COMMAND pack_tables ship ${CMAKE_SOURCE_DIR}/content && ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/shipped_tables
  DEPENDS pack_tables ${tables} COMMENT "Packing the tables that ship with the game")
add_custom_target(shipped_tables_made ALL DEPENDS ${CMAKE_BINARY_DIR}/shipped_tables)
foreach(program long-scarf game_tests)
  cmake_language(EVAL CODE "cmake_language(DEFER DIRECTORY ${CMAKE_SOURCE_DIR} CALL add_dependencies ${program} shipped_tables_made)")
endforeach()

# What a server hands out, for the servers of all tests together: none packs it while a game waits.
add_custom_command(
  OUTPUT ${CMAKE_BINARY_DIR}/served_tables/made_of.txt
  COMMAND pack_tables serve ${CMAKE_SOURCE_DIR}/content ${CMAKE_BINARY_DIR}/served_tables
  COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/served_tables/made_of.txt
  DEPENDS pack_tables ${tables} COMMENT "Packing the tables that the tests' servers hand out")
add_custom_target(served_tables_made DEPENDS ${CMAKE_BINARY_DIR}/served_tables/made_of.txt)
foreach(program game_tests server_tests)
  cmake_language(EVAL CODE
                 "cmake_language(DEFER DIRECTORY ${CMAKE_SOURCE_DIR} CALL add_dependencies ${program} served_tables_made)")
endforeach()
