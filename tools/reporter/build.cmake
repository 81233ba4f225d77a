target_link_libraries(reporter server)   # which makes clubs of the tables
