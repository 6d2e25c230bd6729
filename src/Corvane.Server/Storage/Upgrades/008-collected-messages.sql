-- A collected message is now listed until it expires, since the player's save knows whether it has the gifts. A save of an
-- earlier build may not know all that it has had, so what was collected until now has expired.
UPDATE Messages SET Expires = Available WHERE Collected;
